Story.Preload({
  cast = { "Calder", "Qvx", "AnotherQvx" },
  places = { "LaneSnow" },
  vfx = { "Snow" },
})
