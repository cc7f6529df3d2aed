-- #COROUTINE_SCRIPT
tap("UIQuestEpisodeView/trainingTab", "TrainingTab")
tell("Training")
