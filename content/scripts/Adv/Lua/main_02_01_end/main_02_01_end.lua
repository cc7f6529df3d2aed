-- #COROUTINE_SCRIPT
-- Ferry Bells: three fares.
Story.Play(function()
  place("HarbourNoon", "P01")
  music("BGM_SYSTEM02")
  narrate("T01")
  shake(8)
  stand("Qvx", "Pell", "Suvi")
  say("Suvi", "T02", "Troubled")
  say("Pell", "T03", "Neutral", "Think")
  say("Suvi", "T04")
  say("Qvx", "T05", "Smile")
  say("Suvi", "T06", "Happy", "Offer")
  if choose("C01", "C02") then
    emote("Suvi", "Surprise")
    say("Suvi", "T07", "Surprised")
  else
    say("Suvi", "T08", "Calm")
  end
end)
