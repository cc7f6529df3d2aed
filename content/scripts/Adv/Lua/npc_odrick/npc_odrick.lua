-- #COROUTINE_SCRIPT
Village.Live({
  { key = "Link_2", function()
    say("Odrick", "L21", "Troubled", "Think")
    say("Odrick", "L22", "Smile", "Offer")
  end },
  { key = "Link_1", function()
    say("Odrick", "L11", "Calm")
    say("Odrick", "L12", "Calm", "Nod")
  end },
  { after = GLOAMWOOD, before = OLD_DROWSE, function() say("Odrick", "T03", "Smile") end },
  { after = YEARS_END, function() say("Odrick", "T04", "Happy", "Nod") end },
  { after = YEARS_END, function() say("Odrick", "T05", "Smile", "Nod") end },
  { function() say("Odrick", "T01", "Calm", "Nod") end },
  { before = GLOAMWOOD, function() say("Odrick", "T02", "Troubled", "Think") end },
})
