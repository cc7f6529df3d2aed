-- #COROUTINE_SCRIPT
-- The first episode and its first chapter.
arrive("UIQuestEpisodeView")
go("UIQuestEpisodeView/episodeCollection/cell0", "Episode")
go("UIQuestSelectionView/collection/cell0", "StoryChapter")
