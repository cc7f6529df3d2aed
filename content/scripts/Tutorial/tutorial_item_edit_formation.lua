-- #COROUTINE_SCRIPT
-- Items for the road.
tell("Pairs", "UIQuestSortiePrepView/team1")
go("UIQuestSortiePrepView/partyItem/editButton", "Items")
tap("UIItemEditModal/battleItems/cell0", "PickItem")
go("UIItemEditModal/setButton", "PackItems")
