Story.Preload({
  cast = { "Pell", "Qvx", "Odrick" },
  places = { "Gloamwood" },
  vfx = { "Motes" },
})
