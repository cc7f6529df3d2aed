-- #COROUTINE_SCRIPT
Village.Live({
  { key = "Link_2", function()
    say("Pell", "L21", "Calm", "Think")
    say("Pell", "L22", "Smile", "Nod")
  end },
  { key = "Link_1", function()
    say("Pell", "L11", "Happy")
    say("Pell", "L12", "Happy", "Offer")
  end },
  { after = OLD_DROWSE, before = YEARS_END, function() say("Pell", "T04", "Sad", "Droop") end },
  { after = YEARS_END, function() say("Pell", "T05", "Happy", "Cheer") end },
  { before = GLOAMWOOD, function() say("Pell", "T01", "Happy", "Wave") end },
  { before = OLD_DROWSE, function() say("Pell", "T02", "Troubled", "Think") end },
  { function() say("Pell", "T03", "Smile", "Offer") end },
})
