-- #COROUTINE_SCRIPT
-- The Mill That Would Not Turn: who lies in the doorway.
Story.Play(function()
  place("Mill", "P01")
  music("BGM_FIELD01")
  stand("Odrick", "Fenna", "Qvx")
  say("Odrick", "T01", "Neutral", "Think")
  say("Qvx", "T02")
  say("Odrick", "T03")
  say("Fenna", "T04")
  say("Odrick", "T05", "Calm")
  say("Qvx", "T06", "Smile")
  say("Odrick", "T07", "Troubled", "Deny")
end)
