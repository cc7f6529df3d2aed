-- #COROUTINE_SCRIPT
-- What the Reeds Heard: whose bells those were.
Story.Play(function()
  place("BelledHush", "P01")
  textAbove()
  music("BGM_FIELD01")
  linger()
  narrate("T01")
  stand("Fenna", "Qvx", "Pell")
  say("Fenna", "T02", "Surprised")
  say("Pell", "T03", "Neutral", "Think")
  say("Fenna", "T04")
  say("Qvx", "T05", "Troubled")
  say("Fenna", "T06", "Sad", "Deny")
  if choose("C01", "C02") then
    say("Fenna", "T07", "Smile")
  else
    say("Fenna", "T08", "Troubled")
  end
  sound("EVENT_BELL_CRACKED")
  say("Pell", "T09", "Surprised", "Start")
end)
