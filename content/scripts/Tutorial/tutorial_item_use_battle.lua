-- #COROUTINE_SCRIPT
-- Somebody has been hurt for the first time, and there is something for it in the bag.
local item = "tutorial_item_use_battle_"
local hasUsed = false
Tutorial.AddEventListener(proxy, item .. "use_item_end", function()
  hasUsed = true
  Tutorial.PublishEvent(proxy, item .. "item_select_end")
end)
order("pause_ai")
-- Who looks at his items already would turn away from them.
if shown("UIBattleCockpitView/command1/stepButtonImage") then
  hint("ItemPage", item .. "item_switch_end", "UIBattleCockpitView/switchButton")
end
hint("UseItem", item .. "item_select_end", "UIBattleCockpitView/command1/button")
if not hasUsed then hint("ItemTarget", item .. "use_item_end", Tutorial.MostHurt()) end
order("resume_ai")
