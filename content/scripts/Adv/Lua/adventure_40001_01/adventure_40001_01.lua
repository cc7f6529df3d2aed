-- #COROUTINE_SCRIPT
-- The first visit to the stairs.
Story.Play(function()
  place("Valley", "P01")
  music("BGM_SYSTEM02")
  narrate("T01")
  stand("Pell", "Qvx", "Suvi")
  say("Suvi", "T02", "Troubled", "Think")
  say("Qvx", "T03")
  say("Pell", "T04", "Smile")
  say("Suvi", "T05", "Smile", "Wave")
  narrate("T06")
end)
