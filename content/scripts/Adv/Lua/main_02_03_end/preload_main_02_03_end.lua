Story.Preload({
  cast = { "Odrick", "Fenna", "Qvx" },
  places = { "DrownedOrchard", "OverTheEdge" },
})
