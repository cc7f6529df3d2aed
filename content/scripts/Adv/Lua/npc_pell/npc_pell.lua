-- #COROUTINE_SCRIPT
Village.Live({
  { before = GLOAMWOOD, function() say("Pell", "T01", "Happy", "Wave") end },
  { before = OLD_DROWSE, function() say("Pell", "T02", "Troubled", "Think") end },
  { function() say("Pell", "T03", "Smile", "Offer") end },
  { after = OLD_DROWSE, before = YEARS_END, function() say("Pell", "T04", "Sad", "Droop") end },
  { after = YEARS_END, function() say("Pell", "T05", "Happy", "Cheer") end },
})
