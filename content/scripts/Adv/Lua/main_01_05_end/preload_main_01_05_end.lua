Story.Preload({
  cast = { "Qvx", "Odrick", "Fenna", "Pell", "Maud" },
  places = { "Gloamwood", "ReedMorning", "Emberlane" },
})
