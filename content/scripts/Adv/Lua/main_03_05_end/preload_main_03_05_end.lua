Story.Preload({
  cast = { "Pell", "Maud", "Suvi" },
  field = "Field/YearsEnd",
})
