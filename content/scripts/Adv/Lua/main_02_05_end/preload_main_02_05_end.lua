Story.Preload({
  cast = { "Pell", "Qvx", "Suvi", "Maud" },
  places = { "FlatDays", "Emberlane", "MaudsDoor" },
  vfx = { "Snow" },
})
