-- #COROUTINE_SCRIPT
Village.Live({
  { key = "Link_2", function()
    say("Suvi", "L21", "Calm", "Think")
    say("Suvi", "L22", "Happy", "Nod")
  end },
  { key = "Link_1", function()
    say("Suvi", "L11", "Smile")
    say("Suvi", "L12", "Smile", "Offer")
  end },
  { after = GLOAMWOOD, before = YEARS_END, function() say("Suvi", "T03", "Troubled") end },
  { after = YEARS_END, function() say("Suvi", "T04", "Happy", "Wave") end },
  { function() say("Suvi", "T01", "Smile", "Offer") end },
  { before = GLOAMWOOD, function() say("Suvi", "T02", "Neutral", "Think") end },
})
