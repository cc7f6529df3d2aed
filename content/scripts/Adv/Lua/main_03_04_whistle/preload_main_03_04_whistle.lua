Story.Preload({
  cast = { "Pell", "Suvi" },
  places = { "River" },
  vfx = { "Motes" },
})
