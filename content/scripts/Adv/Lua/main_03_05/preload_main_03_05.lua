Story.Preload({
  cast = { "Qvx", "Maud" },
  places = { "Roots" },
  vfx = { "Snow" },
})
