-- #COROUTINE_SCRIPT
-- Through Gloamwood.
Story.Play(function()
  place("Gloamwood", "P01")
  music("BGM_FIELD10")
  particles("Motes")
  stand("Pell", "Qvx", "Odrick")
  sweat("Pell", true)
  say("Pell", "T01", "Troubled")
  say("Odrick", "T02")
  say("Qvx", "T03", "Troubled")
  say("Odrick", "T04", "Calm", "Nod")
end)
