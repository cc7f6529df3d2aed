-- #COROUTINE_SCRIPT
-- Items for the road; then the places in the party, for who takes a free one leaves the screen.
local free = "UIQuestSortiePrepView/cell0/addMemberButton"
local hasFreePlace = shown(free)
go("UIQuestSortiePrepView/partyItem/editButton", "Items")
tap("UIItemEditModal/battleItems/cell0", "PickItem")
go("UIItemEditModal/setButton", "PackItems")
if hasFreePlace then offer("Pairs", free) else tell("FullPairs", "UIQuestSortiePrepView/team1") end
