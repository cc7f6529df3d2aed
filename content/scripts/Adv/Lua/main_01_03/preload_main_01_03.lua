Story.Preload({
  cast = { "Pell", "Qvx", "Fenna" },
  places = { "LowReeds" },
})
