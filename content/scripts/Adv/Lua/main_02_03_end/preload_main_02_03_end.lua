Story.Preload({
  cast = { "Odrick", "Fenna", "Qvx" },
  places = { "River" },
})
