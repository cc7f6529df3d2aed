Story.Preload({
  cast = { "Pell", "Odrick", "Fenna", "Qvx" },
  places = { "Stairs" },
  vfx = { "Snow" },
})
