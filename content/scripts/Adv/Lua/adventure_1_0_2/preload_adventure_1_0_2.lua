Story.Preload({
  cast = { "Qvx", "Pell" },
  places = { "Emberlane" },
})
