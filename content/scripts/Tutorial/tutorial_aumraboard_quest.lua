-- #COROUTINE_SCRIPT
tap("UIQuestEpisodeView/trainingTab", "TrainingTab")
tell("Training")
tap("UIQuestEpisodeView/mainTab", "StoryTab")
