-- #COROUTINE_SCRIPT
-- The first episode and its first chapter.
go("UIQuestEpisodeView/episodeCollection/cell0", "Episode")
go("UIQuestSelectionView/collection/cell0", "StoryChapter")
