Story.Preload({
  cast = { "Odrick", "Qvx", "Calder" },
  places = { "LaneSnow" },
  vfx = { "Snow" },
})
