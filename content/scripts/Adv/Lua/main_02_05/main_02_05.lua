-- #COROUTINE_SCRIPT
-- Old Drowse.
Story.Play(function()
  place("Gloamwood", "P01")
  music("BGM_SYSTEM02")
  stand("Pell", "Qvx", "Suvi")
  sound("EVENT_IMPACT01")
  shake(10)
  say("Pell", "T01", "Surprised", "Start")
  say("Suvi", "T02")
  emote("Pell", "Silence")
  say("Pell", "T03", "Calm", "Droop")
  say("Qvx", "T04", "Angry")
end)
