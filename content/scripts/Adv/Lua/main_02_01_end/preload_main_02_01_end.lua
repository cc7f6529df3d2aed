Story.Preload({
  cast = { "Suvi", "Pell", "Qvx" },
  places = { "HarbourNoon" },
})
