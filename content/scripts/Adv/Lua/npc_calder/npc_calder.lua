-- #COROUTINE_SCRIPT
Village.Live({
  { before = YEARS_END, function() say("Calder", "T01", "Troubled", "Think") end },
  { function() say("Calder", "T02", "Smile", "Offer") end },
  { after = OLD_DROWSE, before = YEARS_END, function() say("Calder", "T03", "Sad") end },
  { after = YEARS_END, function() say("Calder", "T04", "Happy", "Cheer") end },
})
