-- #COROUTINE_SCRIPT
-- A Letter with No Name.
Story.Play(function()
  place("OnTheFerry", "P01")
  music("BGM_SYSTEM02")
  stand("Pell", "Suvi")
  say("Pell", "T01", "Sad", "Offer")
  emote("Suvi", "Surprise")
  say("Suvi", "T02", "Surprised", "Start")
  say("Pell", "T03", "Troubled")
  say("Suvi", "T04", "Sad")
  say("Pell", "T05")
  say("Suvi", "T06", "Calm", "Deny")
end)
