Story.Preload({
  cast = { "Odrick", "Fenna", "Qvx" },
  places = { "Mill" },
})
