-- #COROUTINE_SCRIPT
-- Before the first lantern is sent for a companion.
Story.Play(function()
  place("River", "P01")
  music("BGM_SYSTEM06")
  particles("Motes")
  stand("Qvx", "Pell")
  say("Pell", "T01", "Troubled", "Think")
  say("Pell", "T02", "Smile", "Offer")
  say("Qvx", "T03", "Smile", "Nod")
end)
