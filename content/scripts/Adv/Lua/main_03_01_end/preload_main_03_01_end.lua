Story.Preload({
  cast = { "Odrick", "Qvx" },
  places = { "LaneSnow" },
  vfx = { "Snow" },
})
