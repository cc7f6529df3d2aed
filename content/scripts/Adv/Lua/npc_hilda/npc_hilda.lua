-- #COROUTINE_SCRIPT
Village.Live({
  { key = "OneDayFromRegister", function() say("Hilda", "T01", "Surprised", "Think") end },
  { function() say("Hilda", "T02", "Calm", "Deny") end },
  { after = YEARS_END, function() say("Hilda", "T03", "Smile", "Nod") end },
})
