Story.Preload({
  cast = { "Odrick", "Qvx" },
  places = { "Emberlane" },
  vfx = { "Snow" },
})
