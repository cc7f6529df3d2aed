-- #COROUTINE_SCRIPT
go("UIQuestSortiePrepView/playButton", "SetOut")
