-- #COROUTINE_SCRIPT
-- The Last Wick: Maud hands over the pole, and a lamp goes out.
Story.Play(function()
  music("BGM_FIELD04")
  place(nil, "P01")
  timeline("Opening")
  upTo("arrived")
  say("Maud", "T01", "Smile", "Nod")
  say("Qvx", "T02", "Smile")
  say("Maud", "T03", "Calm")
  upTo("tried")
  emote("Qvx", "Silence")
  say("Qvx", "T04", "Troubled")
  upTo("fallen")
  narrate("T05")
  upTo("pell")
  emote("Pell", "Surprise")
  say("Pell", "T06", "Surprised", "Start")
  say("Maud", "T07", "Sad", "Droop")
  if choose("C01", "C02") then
    say("Pell", "T08", "Happy", "Cheer")
  else
    say("Maud", "T09", "Troubled")
  end
  upTo("gone")
  zoom(0.55, 5)
  say("Maud", "T10", "Sad")
end)
