-- #COROUTINE_SCRIPT
-- What the Ferryman Kept.
Story.Play(function()
  place("StillHarbour", "P01")
  music("BGM_FIELD10")
  particles("Snow")
  stand("Pell", "Qvx", "Suvi")
  say("Suvi", "T01", "Sad")
  sound("EVENT_GATE_OPEN")
  narrate("T02")
  say("Pell", "T03", "Surprised")
  say("Suvi", "T04", "Troubled", "Deny")
  say("Qvx", "T05", "Neutral", "Think")
  aside("Suvi", true)
  say("Suvi", "T06")
  aside("Suvi", false)
  say("Qvx", "T07", "Sad")
  emote("Suvi", "Silence")
  say("Suvi", "T08", "Sad")
  say("Pell", "T09", "Troubled")
  if choose("C01", "C02") then
    say("Suvi", "T10", "Smile")
  else
    say("Suvi", "T11", "Calm", "Nod")
  end
  say("Qvx", "T12")
  say("Pell", "T13", "Angry", "Nod")
end)
