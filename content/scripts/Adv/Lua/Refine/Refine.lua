-- #COROUTINE_SCRIPT
Field.Keep("Fenna", "Nod", { "Think", "Reach" })
