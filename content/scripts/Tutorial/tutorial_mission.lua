-- #COROUTINE_SCRIPT
goHome("MissionHome")
go("UIHomeView/mission/button", "MissionButton")
tell("Missions", "UIMissionView/missionList")
tell("Bingo", "UIMissionView/btnBingo")
