-- #COROUTINE_SCRIPT
-- Morning comes anyway.
Story.Play(function()
  place("Morning", "P01")
  music("BGM_SYSTEM04")
  narrate("T01")
  stand("Qvx", "Ysmay", "Calder")
  say("Calder", "T02", "Troubled", "Offer")
  say("Ysmay", "T03", "Neutral", "Think")
  say("Qvx", "T04", "Surprised")
  say("Ysmay", "T05", "Calm")
  if choose("C01", "C02") then
    say("Ysmay", "T06", "Smile", "Nod")
  else
    say("Calder", "T07", "Angry", "Deny")
  end
  say("Calder", "T08", "Smile")
end)
