-- #COROUTINE_SCRIPT
-- The next chapter, and one more for the party.
go("UIQuestSelectionView/collection/cell1", "BattleChapter")
go("UIQuestSortiePrepView/team3/main", "EmptyPlace")
tap("UIPartyBuildView/characters/cell2", "Companion")
go("UIFrontView/backButton", "PartyDone")
