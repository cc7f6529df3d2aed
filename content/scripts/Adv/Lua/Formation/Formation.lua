-- #COROUTINE_SCRIPT
Field.Keep("AnotherQvx", "Wave", { "Nod", "Think" })
