Story.Preload({
  cast = { "Pell", "Qvx" },
  places = { "StillHarbour" },
  vfx = { "Motes" },
})
