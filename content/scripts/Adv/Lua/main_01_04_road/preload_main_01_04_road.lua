Story.Preload({
  cast = { "Qvx", "Odrick", "Pell" },
  places = { "LowReeds" },
})
