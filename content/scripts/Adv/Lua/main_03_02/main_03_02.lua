-- #COROUTINE_SCRIPT
-- The Road That Went Out.
Story.Play(function()
  place("LowReeds", "P01")
  music("BGM_FIELD10")
  darken(0.55)
  particles("Snow")
  stand("Fenna", "Qvx", "Odrick")
  say("Fenna", "T01")
  say("Odrick", "T02", "Sad")
  say("Qvx", "T03", "Sad", "Deny")
  say("Fenna", "T04", "Troubled", "Think")
end)
