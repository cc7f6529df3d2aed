-- #COROUTINE_SCRIPT
-- The first quest: taking over a companion, and felling whom the others hold.
local other = "UIBattleCockpitView/team2/main"
arrive("UIBattleCockpitView")
-- Whoever strikes first has his fight at once, and hears of the others when one lies.
local isFighting = false
if shown(other) then
  Tutorial.AddEventListener(proxy, "lua_script_22_hit", function()
    if isFighting then return end
    isFighting = true
    Tutorial.PublishEvent(proxy, "lua_script_22_switch_end")
  end)
  order("pause_ai")
  order("character_change_unlock")
  hint("Switch", "lua_script_22_switch_end", other)
  order("resume_ai")
end
local hasStruckFirst = isFighting
isFighting = true
order("character_change_unlock")
order("begin_fight")
hint("Fell", "lua_script_22_fell_end", "UIBattleCockpitView/attackButton")
if hasStruckFirst then hint("Switch", "lua_script_22_switch_end", other) end
