-- #COROUTINE_SCRIPT
-- Back to the first quest, for a player who has left before its end.
arrive("UIQuestSelectionView")
go("UIQuestSelectionView/collection/cell1", "BattleChapter")
go("UIQuestSortiePrepView/playButton", "SetOut")
