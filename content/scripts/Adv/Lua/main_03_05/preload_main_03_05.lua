Story.Preload({
  cast = { "Qvx", "Maud" },
  places = { "Aumra" },
  vfx = { "Snow" },
})
