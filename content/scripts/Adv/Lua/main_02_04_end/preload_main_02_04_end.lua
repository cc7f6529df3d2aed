Story.Preload({
  cast = { "Ysmay", "Qvx" },
  places = { "LastWick" },
})
