Story.Preload({
  cast = { "Qvx", "Ysmay", "Calder" },
  places = { "Morning" },
})
