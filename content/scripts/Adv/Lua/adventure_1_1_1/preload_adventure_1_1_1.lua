Story.Preload({
  cast = { "Qvx", "Pell" },
  places = { "DarkLamp" },
  vfx = { "Motes" },
})
