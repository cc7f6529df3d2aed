Story.Preload({
  cast = { "Pell", "Suvi" },
  places = { "OnTheFerry" },
})
