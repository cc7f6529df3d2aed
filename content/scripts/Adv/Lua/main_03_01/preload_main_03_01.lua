Story.Preload({
  cast = { "Calder", "Qvx", "AnotherQvx" },
  places = { "Emberlane" },
  vfx = { "Snow" },
})
