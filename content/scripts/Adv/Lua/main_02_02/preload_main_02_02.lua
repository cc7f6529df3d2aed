Story.Preload({
  cast = { "Pell", "Suvi" },
  places = { "StillHarbour" },
})
