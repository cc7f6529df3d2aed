Story.Preload({
  cast = { "Calder", "Qvx" },
  places = { "LaneSnow" },
  vfx = { "Snow" },
})
