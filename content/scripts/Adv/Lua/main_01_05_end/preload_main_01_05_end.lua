Story.Preload({
  cast = { "Qvx", "Odrick", "Fenna", "Pell", "Maud" },
  places = { "FernBed", "ReedMorning", "Emberlane", "DarkLamp" },
})
