-- #COROUTINE_SCRIPT
local HAS_JOINED = 210010001204
Village.Live({
  { key = "Link_2", function()
    say("Ysmay", "L21", "Calm", "Think")
    say("Ysmay", "L22", "Smile", "Offer")
  end },
  { key = "Link_1", function()
    say("Ysmay", "L11", "Neutral")
    say("Ysmay", "L12", "Neutral", "Nod")
  end },
  { after = HAS_JOINED, before = OLD_DROWSE, function() say("Ysmay", "T06", "Smile", "Nod") end },
  { after = OLD_DROWSE, before = YEARS_END, function() say("Ysmay", "T03", "Sad") end },
  { after = YEARS_END, function() say("Ysmay", "T04", "Smile", "Nod") end },
  { after = OLD_DROWSE, before = YEARS_END, function() say("Ysmay", "T05", "Troubled", "Think") end },
  { function() say("Ysmay", "T01", "Neutral", "Offer") end },
  { before = OLD_DROWSE, function() say("Ysmay", "T02", "Troubled", "Think") end },
})
