-- #COROUTINE_SCRIPT
-- A Hundred Cold Wicks: what came up in the night.
Story.Play(function()
  place("ColdRiver", "P01")
  music("BGM_SYSTEM06")
  linger()
  stand("Suvi", "Pell", "Qvx")
  say("Suvi", "T01", "Troubled")
  say("Pell", "T02", "Neutral", "Think")
  say("Suvi", "T03")
  say("Pell", "T04")
  say("Suvi", "T05", "Smile")
  say("Qvx", "T06")
  say("Suvi", "T07", "Sad")
  if choose("C01", "C02") then
    say("Suvi", "T08", "Happy", "Cheer")
  else
    say("Suvi", "T09", "Smile", "Nod")
  end
end)
