-- #COROUTINE_SCRIPT
-- The end of the season: the letter is delivered, and the fortieth lamp is lit.
Story.Play(function()
  music("BGM_TITLE01")
  place(nil, "P01")
  timeline("YearsEnd")
  upTo("gathered")
  say("Pell", "T01", "Smile", "Offer")
  say("Maud", "T02", "Troubled")
  narrate("T03", "T04")
  say("Maud", "T05", "Sad", "Droop")
  say("Suvi", "T06", "Smile")
  if choose("C01", "C02") then
    say("Maud", "T07", "Calm", "Nod")
  else
    say("Maud", "T08", "Smile", "Nod")
  end
  upTo("lit")
  say("Maud", "T09", "Happy")
  narrate("T10")
  upTo("sky")
  narrate("T11")
  upTo("dawn")
  narrate("T12")
  say("Calder", "T13", "Surprised", "Cheer")
  say("Maud", "T14", "Calm")
end)
