Story.Preload({
  cast = { "Odrick", "Pell", "Fenna", "Qvx" },
  places = { "Stairs" },
  vfx = { "Snow" },
})
