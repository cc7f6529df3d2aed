Story.Preload({
  cast = { "Fenna", "Qvx", "Odrick" },
  places = { "RoadSnow" },
  vfx = { "Snow" },
})
