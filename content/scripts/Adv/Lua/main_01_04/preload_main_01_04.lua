Story.Preload({
  cast = { "Qvx", "Odrick", "Fenna" },
  places = { "Mill", "Thursday" },
})
