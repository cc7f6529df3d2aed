-- #COROUTINE_SCRIPT
-- The end of the first episode: the geese fly, and the cut is known.
Story.Play(function()
  place("FernBed", "P01")
  textAbove()
  music("BGM_SYSTEM04")
  linger()
  narrate("T01")
  stand("Qvx", "Odrick")
  if choose("C01", "C02") then
    say("Odrick", "T02", "Smile", "Nod")
  else
    say("Odrick", "T03", "Calm", "Nod")
  end

  place("ReedMorning")
  stand("Fenna", "Pell")
  narrate("T04")
  blush("Fenna", true)
  say("Fenna", "T05", "Happy", "Wave")
  say("Pell", "T06", "Smile")

  place("Emberlane")
  stand("Qvx", "Maud")
  say("Qvx", "T07", "Neutral", "Offer")
  aside("Maud", true)
  say("Maud", "T08", "Sad")

  place("DarkLamp")
  linger()
  narrate("T09")
end)
