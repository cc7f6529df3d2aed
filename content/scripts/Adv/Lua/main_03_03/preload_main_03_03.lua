Story.Preload({
  cast = { "Pell", "Qvx", "Suvi" },
  places = { "StillHarbour" },
  vfx = { "Snow" },
})
