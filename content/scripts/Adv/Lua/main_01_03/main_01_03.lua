-- #COROUTINE_SCRIPT
-- What the Reeds Heard.
Story.Play(function()
  place("LowReeds", "P01")
  music("BGM_FIELD01")
  stand("Pell", "Qvx", "Fenna")
  say("Fenna", "T01")
  say("Qvx", "T02", "Surprised", "Start")
  say("Fenna", "T03", "Sad")
  say("Pell", "T04", "Troubled")
  say("Fenna", "T05", "Angry", "Deny")
  say("Fenna", "T06")
end)
