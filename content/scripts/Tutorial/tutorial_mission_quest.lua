-- #COROUTINE_SCRIPT
goHome("MissionHome")
