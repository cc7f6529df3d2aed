-- #COROUTINE_SCRIPT
-- The end of the second episode: who cut the days.
Story.Play(function()
  place("UnderHill")
  music("BGM_SYSTEM04")
  narrate("T01")
  stand("Pell", "Qvx", "Suvi")
  say("Suvi", "T02", "Troubled")
  say("Pell", "T03", "Neutral", "Think")
  hush()

  place("Emberlane")
  remember(true)
  stand("Maud")
  say("Maud", "T04", "Smile", "Offer")

  place("UnderHill")
  remember(false)
  stand("Pell", "Qvx", "Suvi")
  say("Qvx", "T05", "Sad", "Droop")
  emote("Pell", "Surprise")
  say("Pell", "T06", "Surprised")
  say("Qvx", "T07", "Sad", "Deny")

  place("Emberlane")
  particles("Snow")
  narrate("T08")
end)
