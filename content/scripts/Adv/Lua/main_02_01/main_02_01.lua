-- #COROUTINE_SCRIPT
-- Ferry Bells.
Story.Play(function()
  place("HarbourNoon", "P01")
  music("BGM_SYSTEM02")
  narrate("T01")
  stand("Pell", "Qvx", "Suvi")
  say("Suvi", "T02", "Smile", "Wave")
  say("Qvx", "T03")
  say("Suvi", "T04", "Troubled", "Think")
  say("Suvi", "T05", "Sad")
  say("Suvi", "T06", "Smile")
end)
