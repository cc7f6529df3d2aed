-- #COROUTINE_SCRIPT
-- The Mill That Would Not Turn: why anybody goes there.
Story.Play(function()
  place("LowReeds", "P01")
  music("BGM_FIELD01")
  stand("Pell", "Qvx", "Odrick")
  say("Pell", "T01", "Troubled")
  say("Odrick", "T02", "Neutral", "Think")
  say("Qvx", "T03", "Surprised")
  say("Odrick", "T04", "Calm", "Nod")
end)
