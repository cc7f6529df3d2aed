Story.Preload({
  cast = { "Fenna", "Qvx", "Odrick" },
  places = { "WoodSnow" },
  vfx = { "Snow" },
})
