Story.Preload({
  cast = { "Pell", "Suvi", "Qvx" },
  places = { "StillHarbour", "HookLetter" },
})
