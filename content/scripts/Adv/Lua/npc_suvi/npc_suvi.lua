-- #COROUTINE_SCRIPT
Village.Live({
  { function() say("Suvi", "T01", "Smile", "Offer") end },
  { before = GLOAMWOOD, function() say("Suvi", "T02", "Neutral", "Think") end },
  { after = GLOAMWOOD, before = YEARS_END, function() say("Suvi", "T03", "Troubled") end },
  { after = YEARS_END, function() say("Suvi", "T04", "Happy", "Wave") end },
})
