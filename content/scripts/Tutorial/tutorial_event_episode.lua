-- #COROUTINE_SCRIPT
tap("UIQuestEpisodeView/eventTab", "EventTab")
tell("Events")
