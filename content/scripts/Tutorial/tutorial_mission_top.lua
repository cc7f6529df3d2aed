-- #COROUTINE_SCRIPT
tell("Missions", "UIMissionView/missionList")
tell("BingoSheet", "UIMissionView/btnBingo")
