Story.Preload({
  cast = { "Pell", "Qvx", "Suvi", "Maud" },
  places = { "UnderHill", "Emberlane" },
  vfx = { "Snow" },
})
