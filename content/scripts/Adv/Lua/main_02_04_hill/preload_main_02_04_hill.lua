Story.Preload({
  cast = { "Qvx", "Ysmay", "Maud" },
  places = { "SaltRow", "Emberlane" },
})
