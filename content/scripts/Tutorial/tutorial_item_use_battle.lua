-- #COROUTINE_SCRIPT
-- Somebody has been hurt for the first time, and there is something for it in the bag. Whoever looks at his items
-- already, or has just chosen one, begins there. The lesson ends as soon as one is used.
local item = "tutorial_item_use_battle_"
order("pause_ai")
if shown("UIBattleCockpitView/command1/stepButtonImage") then
  hint("ItemPage", item .. "item_switch_end", "UIBattleCockpitView/switchButton")
end
if not shown("UIBattleCockpitView/pcSelection") then
  hint("UseItem", item .. "item_select_end", "UIBattleCockpitView/command1/button")
end
hint("ItemTarget", item .. "use_item_end", Tutorial.MostHurt())
