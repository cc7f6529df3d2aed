Story.Preload({
  cast = { "Pell", "Qvx", "Suvi", "Maud" },
  places = { "Gloamwood", "Emberlane" },
})
