Story.Preload({
  cast = { "Pell", "Qvx" },
  places = { "LampWood" },
})
