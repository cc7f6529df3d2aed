-- #COROUTINE_SCRIPT
-- Through Gloamwood: where all the lost lamps went.
Story.Play(function()
  place("LampWood", "P01")
  music("BGM_SYSTEM04")
  linger()
  stand("Pell", "Qvx")
  say("Pell", "T01", "Surprised")
  say("Qvx", "T02", "Neutral", "Think")
  narrate("T03")
  say("Pell", "T04", "Sad")
  say("Qvx", "T05", "Troubled")
  say("Pell", "T06", "Sad", "Droop")
end)
