Story.Preload({
  cast = { "Qvx", "Ysmay" },
  places = { "SaltRow" },
})
