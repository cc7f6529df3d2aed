-- #COROUTINE_SCRIPT
-- The Last Lamp of Autumn.
Story.Play(function()
  place("DarkLamp", "P01")
  music("BGM_FIELD04")
  particles("Motes")
  narrate("T01")
  stand("Qvx", "Pell")
  say("Pell", "T02", "Happy", "Wave")
  say("Qvx", "T03", "Troubled")
  emote("Pell", "Question")
  say("Pell", "T04", "Neutral", "Think")
  say("Qvx", "T05", "Sad", "Nod")
  narrate("T06")
  say("Pell", "T07", "Troubled")
  say("Pell", "T08")
  say("Qvx", "T09", "Smile")
  blush("Pell", true)
  aside("Pell", true)
  say("Pell", "T10", "Troubled", "Offer")
  aside("Pell", false)
  if choose("C01", "C02") then
    say("Pell", "T11", "Happy", "Cheer")
  else
    say("Pell", "T12", "Happy", "Nod")
  end
  say("Pell", "T13", "Smile", "Think")
  say("Pell", "T14", "Troubled")
end)
