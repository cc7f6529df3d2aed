Story.Preload({
  cast = { "Calder", "Qvx" },
  places = { "Emberlane" },
  vfx = { "Snow" },
})
