Story.Preload({
  cast = { "Fenna", "Qvx", "Odrick" },
  places = { "LowReeds" },
  vfx = { "Snow" },
})
