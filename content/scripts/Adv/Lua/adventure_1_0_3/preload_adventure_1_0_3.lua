Story.Preload({
  cast = { "Qvx", "Calder" },
  places = { "Emberlane" },
})
