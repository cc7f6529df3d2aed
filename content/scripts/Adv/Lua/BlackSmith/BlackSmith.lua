-- #COROUTINE_SCRIPT
Field.Keep("Odrick", "Nod", { "Think", "Nod" })
