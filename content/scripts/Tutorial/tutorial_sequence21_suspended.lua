-- #COROUTINE_SCRIPT
-- Back to the first quest, for a player who has left before its end.
go("UIQuestSelectionView/collection/cell1", "BattleChapter")
