-- #COROUTINE_SCRIPT
-- Frost on the Lamp Glass.
Story.Play(function()
  place("LaneSnow", "P01")
  music("BGM_FIELD10")
  particles("Snow")
  linger()
  narrate("T01")
  stand("AnotherQvx", "Qvx", "Calder")
  say("AnotherQvx", "T02", "Troubled")
  look("Qvx", "Troubled")
  say("Calder", "T03", "Angry")
  if choose("C01", "C02") then
    say("Calder", "T04", "Sad", "Droop")
  else
    say("Calder", "T05", "Calm", "Nod")
  end
  say("AnotherQvx", "T06", "Smile", "Nod")
end)
