-- #COROUTINE_SCRIPT
Village.Live({
  { key = "Link_2", function()
    say("Calder", "L21", "Neutral", "Think")
    say("Calder", "L22", "Happy", "Cheer")
  end },
  { key = "Link_1", function()
    say("Calder", "L11", "Smile")
    say("Calder", "L12", "Smile", "Offer")
  end },
  { after = OLD_DROWSE, before = YEARS_END, function() say("Calder", "T03", "Sad") end },
  { after = YEARS_END, function() say("Calder", "T04", "Happy", "Cheer") end },
  { before = YEARS_END, function() say("Calder", "T01", "Troubled", "Think") end },
  { function() say("Calder", "T02", "Smile", "Offer") end },
  { before = OLD_DROWSE, function() say("Calder", "T05", "Troubled", "Think") end },
})
