-- #COROUTINE_SCRIPT
Village.Live({
  { function() say("Odrick", "T01", "Calm", "Nod") end },
  { before = GLOAMWOOD, function() say("Odrick", "T02", "Troubled", "Think") end },
  { after = GLOAMWOOD, before = OLD_DROWSE, function() say("Odrick", "T03", "Smile") end },
  { after = YEARS_END, function() say("Odrick", "T04", "Happy", "Nod") end },
})
