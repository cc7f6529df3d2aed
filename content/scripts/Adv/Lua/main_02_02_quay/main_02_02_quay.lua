-- #COROUTINE_SCRIPT
-- A Letter with No Name: why anybody asks at the harbour. The lit houses on the left are seen meanwhile.
Story.Play(function()
  place("StillHarbour", "P01")
  music("BGM_SYSTEM02")
  linger()
  stand(false, "Pell", "Qvx")
  say("Pell", "T01", "Happy", "Wave")
  particles("Motes")
  say("Qvx", "T02", "Troubled")
  say("Pell", "T03", "Neutral", "Offer")
  look("Pell", "Sad")
  say("Qvx", "T04", "Sad")
end)
