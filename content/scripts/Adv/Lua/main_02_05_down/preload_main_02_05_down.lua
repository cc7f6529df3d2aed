Story.Preload({
  cast = { "Pell", "Suvi", "Qvx" },
  places = { "OrchardEvening" },
})
