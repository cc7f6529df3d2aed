-- #COROUTINE_SCRIPT
-- The Road That Went Out.
Story.Play(function()
  place("LowReeds", "P01")
  music("BGM_FIELD10")
  darken(0.55)
  particles("Snow")
  narrate("T01")
  stand("Fenna", "Qvx", "Odrick")
  say("Fenna", "T02")
  say("Odrick", "T03", "Sad")
  say("Qvx", "T04", "Sad", "Deny")
  say("Fenna", "T05", "Troubled", "Think")
end)
