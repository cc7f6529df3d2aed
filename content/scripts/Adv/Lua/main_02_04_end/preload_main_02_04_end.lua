Story.Preload({
  cast = { "Ysmay", "Qvx" },
  places = { "SaltRow" },
})
