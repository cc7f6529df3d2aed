-- #COROUTINE_SCRIPT
-- After it.
Story.Play(function()
  place("River")
  music("BGM_SYSTEM06")
  stand("Qvx", "Pell")
  emote("Pell", "Song")
  say("Pell", "T01", "Happy", "Cheer")
  say("Qvx", "T02", "Smile")
  say("Pell", "T04", "Smile")
  say("Pell", "T03", "Happy", "Wave")
end)
