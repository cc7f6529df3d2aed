Story.Preload({
  cast = { "Qvx", "Ysmay", "Maud" },
  places = { "StillHarbour", "Emberlane" },
})
