Story.Preload({
  cast = { "Pell", "Fenna", "Qvx" },
  places = { "Valley" },
  vfx = { "Snow" },
})
