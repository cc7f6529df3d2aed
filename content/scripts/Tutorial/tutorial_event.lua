-- #COROUTINE_SCRIPT
go("UIHomeView/quest/button", "EventHome")
tap("UIQuestEpisodeView/eventTab", "EventTab")
tell("Events")
