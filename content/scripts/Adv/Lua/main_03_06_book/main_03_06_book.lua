-- #COROUTINE_SCRIPT
Story.Play(function()
  place("Roots", "P01")
  music("BGM_SYSTEM04")
  linger()
  stand("Qvx", "Ysmay")
  say("Ysmay", "T01", "Troubled", "Droop")
  emote("Qvx", "Silence")
  say("Qvx", "T02", "Surprised")
  say("Ysmay", "T03", "Sad", "Think")

  place("LaneSnow")
  remember(true)
  stand("Maud")
  say("Maud", "T04", "Smile")
  say("Maud", "T05", "Neutral", "Think")
  say("Maud", "T06", "Troubled", "Wave")
  narrate("T07")
  say("Maud", "T08", "Sad", "Droop")

  place("Roots")
  remember(false)
  stand("Qvx", "Ysmay")
  say("Ysmay", "T09", "Sad")
  say("Qvx", "T10", "Sad")
  if choose("C01", "C02") then
    say("Ysmay", "T11", "Calm")
  else
    say("Ysmay", "T12", "Smile")
  end
  say("Ysmay", "T13", "Calm", "Nod")
end)
