-- #COROUTINE_SCRIPT
Village.Live({
  { key = "Link_2", function()
    say("Maud", "L21", "Smile")
    say("Maud", "L22", "Calm", "Nod")
  end },
  { key = "Link_1", function()
    say("Maud", "L11", "Smile", "Offer")
    say("Maud", "L12", "Calm", "Nod")
  end },
  { after = GLOAMWOOD, before = YEARS_END, function() say("Maud", "T03", "Troubled", "Droop") end },
  { after = YEARS_END, function() say("Maud", "T06", "Calm", "Nod") end },
  { after = YEARS_END, function() say("Maud", "T04", "Happy", "Wave") end },
  { after = YEARS_END, function() say("Maud", "T05", "Smile", "Nod") end },
  { before = GLOAMWOOD, function() say("Maud", "T01", "Smile", "Nod") end },
  { before = YEARS_END, function() say("Maud", "T02", "Calm") end },
})
