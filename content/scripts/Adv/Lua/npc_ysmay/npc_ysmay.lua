-- #COROUTINE_SCRIPT
Village.Live({
  { function() say("Ysmay", "T01", "Neutral", "Offer") end },
  { before = OLD_DROWSE, function() say("Ysmay", "T02", "Troubled", "Think") end },
  { after = OLD_DROWSE, before = YEARS_END, function() say("Ysmay", "T03", "Sad") end },
  { after = YEARS_END, function() say("Ysmay", "T04", "Smile", "Nod") end },
})
