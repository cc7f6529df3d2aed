-- #COROUTINE_SCRIPT
Village.Live({
  { before = YEARS_END, function() say("AnotherQvx", "T01", "Smile", "Wave") end },
  { after = YEARS_END, function() say("AnotherQvx", "T02", "Happy", "Nod") end },
})
