Story.Preload({
  cast = { "Ysmay", "Qvx" },
  places = { "StillHarbour" },
})
