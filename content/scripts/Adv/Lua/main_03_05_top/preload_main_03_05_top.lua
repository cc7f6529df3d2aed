Story.Preload({
  cast = { "Pell", "Fenna", "Qvx" },
  places = { "StairsLit" },
  vfx = { "Snow" },
})
