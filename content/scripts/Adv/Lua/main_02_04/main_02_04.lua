-- #COROUTINE_SCRIPT
-- Salt on the Windowsill.
Story.Play(function()
  place("SaltRow", "P01")
  music("BGM_FIELD10")
  stand("Qvx", "Ysmay")
  say("Ysmay", "T01")
  say("Qvx", "T02", "Troubled")
  say("Ysmay", "T03", "Calm", "Think")
  if choose("C01", "C02") then
    say("Ysmay", "T04", "Sad", "Deny")
  else
    blush("Ysmay", true)
    say("Ysmay", "T05", "Troubled")
  end
  emote("Qvx", "Silence")
  say("Qvx", "T06", "Sad", "Droop")
end)
