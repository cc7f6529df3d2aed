Story.Preload({
  cast = { "Qvx", "Pell" },
  places = { "River" },
})
