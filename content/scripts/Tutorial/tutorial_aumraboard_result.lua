-- #COROUTINE_SCRIPT
arrive("UIQuestResultView/homeButton")
go("UIQuestResultView/homeButton", "BoardHome")
