-- #COROUTINE_SCRIPT
-- Items for the road, and the places in the party, of which the player may fill one at once.
go("UIQuestSortiePrepView/partyItem/editButton", "Items")
tap("UIItemEditModal/battleItems/cell0", "PickItem")
go("UIItemEditModal/setButton", "PackItems")
local free = "UIQuestSortiePrepView/cell0/addMemberButton"
arrive("UIQuestSortiePrepView")
if shown(free) then offer("Pairs", free) else tell("FullPairs", "UIQuestSortiePrepView/team1") end
