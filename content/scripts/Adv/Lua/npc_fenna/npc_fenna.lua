-- #COROUTINE_SCRIPT
Village.Live({
  { key = "Link_2", function()
    say("Fenna", "L21", "Calm", "Think")
    say("Fenna", "L22", "Smile", "Nod")
  end },
  { key = "Link_1", function()
    say("Fenna", "L11", "Neutral")
    say("Fenna", "L12", "Neutral", "Nod")
  end },
  { before = GLOAMWOOD, function() say("Fenna", "T01") end },
  { after = GLOAMWOOD, before = YEARS_END, function() say("Fenna", "T02", "Smile", "Nod") end },
  { after = YEARS_END, function() say("Fenna", "T03", "Happy") end },
})
