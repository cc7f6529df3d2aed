-- #COROUTINE_SCRIPT
-- The next chapter, and a party for it.
go("UIQuestSelectionView/collection/cell1", "BattleChapter")
go("UIQuestSortiePrepView/team2/main", "EmptyPlace")
tap("UIPartyBuildView/characters/cell2", "FirstCompanion")
tap("UIPartyBuildView/teams/cell2/members/cell0", "ThirdTeam")
tap("UIPartyBuildView/characters/cell1", "SecondCompanion")
go("UIFrontView/backButton", "PartyDone")
tell("Suggest", "UIQuestSortiePrepView/autoFormationButton")
