-- #COROUTINE_SCRIPT
Village.Live({
  { key = "OneDayFromRegister", function() say("Rowan", "T01", "Smile", "Wave") end },
  { function() say("Rowan", "T02", "Calm", "Nod") end },
  { after = GLOAMWOOD, function() say("Rowan", "T03", "Happy", "Think") end },
})
