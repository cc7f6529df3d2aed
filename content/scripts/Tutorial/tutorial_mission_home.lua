-- #COROUTINE_SCRIPT
go("UIHomeView/mission/button", "MissionButton")
