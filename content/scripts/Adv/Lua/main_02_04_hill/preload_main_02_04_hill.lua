Story.Preload({
  cast = { "Qvx", "Ysmay", "Maud" },
  places = { "SaltGap", "Fortieth" },
})
