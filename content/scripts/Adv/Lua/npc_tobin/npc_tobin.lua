-- #COROUTINE_SCRIPT
Village.Live({
  { key = "OneDayFromRegister", function() say("Tobin", "T01", "Happy", "Offer") end },
  { function() say("Tobin", "T02", "Smile", "Think") end },
  { after = YEARS_END, function() say("Tobin", "T03", "Calm", "Nod") end },
})
