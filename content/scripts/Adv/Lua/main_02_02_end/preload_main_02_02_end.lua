Story.Preload({
  cast = { "Pell", "Suvi", "Qvx" },
  places = { "OtherBank", "HookLetter" },
})
