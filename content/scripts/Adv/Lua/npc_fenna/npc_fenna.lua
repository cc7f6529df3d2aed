-- #COROUTINE_SCRIPT
Village.Live({
  { before = GLOAMWOOD, function() say("Fenna", "T01") end },
  { after = GLOAMWOOD, before = YEARS_END, function() say("Fenna", "T02", "Smile", "Nod") end },
  { after = YEARS_END, function() say("Fenna", "T03", "Happy") end },
})
