-- #COROUTINE_SCRIPT
-- The Mill That Would Not Turn.
Story.Play(function()
  place("Mill", "P01")
  music("BGM_FIELD01")
  stand("Qvx", "Odrick", "Fenna")
  say("Odrick", "T01", "Calm", "Offer")
  sound("JINGLE_SYSTEM03")

  place("Thursday")
  linger(1.8)
  narrate("T02")

  place("Mill")
  stand("Qvx", "Odrick", "Fenna")
  say("Odrick", "T03", "Troubled", "Think")
  emote("Qvx", "Surprise")
  say("Qvx", "T04", "Surprised")
  say("Fenna", "T05")
end)
