Story.Preload({
  cast = { "Qvx", "Odrick", "Fenna", "Pell", "Maud" },
  places = { "LampWood", "ReedMorning", "Emberlane" },
})
