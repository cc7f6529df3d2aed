Story.Preload({
  cast = { "Pell", "Odrick", "Fenna", "Qvx" },
  places = { "Valley" },
  vfx = { "Snow" },
})
