Story.Preload({
  cast = { "Pell", "Qvx", "Suvi" },
  places = { "SnowyHarbour", "FerryRoom" },
})
