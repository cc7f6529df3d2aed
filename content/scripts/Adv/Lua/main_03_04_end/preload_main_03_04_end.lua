Story.Preload({
  cast = { "Pell", "Suvi" },
  places = { "LitRiver" },
  vfx = { "Motes" },
})
