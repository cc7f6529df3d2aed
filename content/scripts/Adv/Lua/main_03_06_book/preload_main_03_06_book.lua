Story.Preload({
  cast = { "Qvx", "Ysmay", "Maud" },
  places = { "Aumra", "Emberlane" },
})
