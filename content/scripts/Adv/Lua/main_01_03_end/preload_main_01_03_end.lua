Story.Preload({
  cast = { "Fenna", "Qvx", "Pell" },
  places = { "BelledHush" },
})
