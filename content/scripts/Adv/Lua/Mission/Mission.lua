-- #COROUTINE_SCRIPT
Field.Keep("Ysmay", "Offer", { "Think", "Nod" })
