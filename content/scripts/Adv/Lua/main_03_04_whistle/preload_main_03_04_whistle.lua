Story.Preload({
  cast = { "Pell", "Suvi" },
  places = { "HalfRiver" },
  vfx = { "Motes" },
})
