Story.Preload({
  cast = { "Fenna", "Qvx", "Odrick" },
  places = { "Gloamwood" },
  vfx = { "Snow" },
})
