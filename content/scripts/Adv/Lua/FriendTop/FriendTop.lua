-- #COROUTINE_SCRIPT
Field.Keep("Pell", "Cheer", { "Wave", "Think" })
