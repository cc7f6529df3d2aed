Story.Preload({
  cast = { "Qvx", "Ysmay" },
  places = { "StillHarbour" },
})
