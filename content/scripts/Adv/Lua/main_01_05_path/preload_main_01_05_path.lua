Story.Preload({
  cast = { "Pell", "Qvx" },
  places = { "Gloamwood" },
})
