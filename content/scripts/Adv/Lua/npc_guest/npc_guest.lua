-- #COROUTINE_SCRIPT
Village.Live({
  { key = "OneDayFromRegister", function() say("Guest", "T01") end },
  { function() say("Guest", "T02") end },
})
