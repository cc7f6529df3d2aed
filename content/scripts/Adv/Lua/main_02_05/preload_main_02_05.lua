Story.Preload({
  cast = { "Pell", "Qvx", "Suvi" },
  places = { "UnderHill" },
})
