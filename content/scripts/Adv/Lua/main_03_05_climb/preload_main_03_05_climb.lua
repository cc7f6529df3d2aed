Story.Preload({
  cast = { "Odrick", "Pell", "Fenna", "Qvx" },
  places = { "Valley" },
  vfx = { "Snow" },
})
