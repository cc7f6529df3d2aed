Story.Preload({
  cast = { "Pell", "Maud", "Suvi", "Calder" },
  field = "Field/YearsEnd", map = "SnowySquare",
})
