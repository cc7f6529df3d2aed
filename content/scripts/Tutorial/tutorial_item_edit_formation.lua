-- #COROUTINE_SCRIPT
-- Items for the road.
local hasFreePlace = shown("UIQuestSortiePrepView/cell0/addMemberButton")
tell(hasFreePlace and "Pairs" or "FullPairs", "UIQuestSortiePrepView/team1")
go("UIQuestSortiePrepView/partyItem/editButton", "Items")
tap("UIItemEditModal/battleItems/cell0", "PickItem")
go("UIItemEditModal/setButton", "PackItems")
