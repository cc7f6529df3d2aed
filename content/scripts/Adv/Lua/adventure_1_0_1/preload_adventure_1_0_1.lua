Story.Preload({
  cast = { "Maud", "Qvx", "Pell" },
  field = "Field/Opening",
})
