-- #COROUTINE_SCRIPT
-- The first visit to the well.
Story.Play(function()
  place("Gloamwood", "P01")
  music("BGM_SYSTEM02")
  narrate("T01")
  stand("Pell", "Qvx", "Suvi")
  say("Qvx", "T02")
  say("Suvi", "T03", "Sad")
  say("Pell", "T04", "Troubled")
  say("Suvi", "T05", "Smile")
  narrate("T06")
end)
