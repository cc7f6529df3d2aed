-- #COROUTINE_SCRIPT
Field.Keep("Calder", "Wave", { "Offer", "Nod" })
