Story.Preload({
  cast = { "Qvx", "Ysmay", "Maud" },
  places = { "Roots", "LaneSnow" },
})
