-- #COROUTINE_SCRIPT
-- The first quest: taking over a companion, and felling whom the others hold.
arrive("UIBattleCockpitView")
if shown("UIBattleCockpitView/team2/main") then
  order("pause_ai")
  order("character_change_unlock")
  hint("Switch", "lua_script_22_switch_end", "UIBattleCockpitView/team2/main")
  order("resume_ai")
end
order("character_change_unlock")
order("begin_fight")
hint("Fell", "lua_script_22_fell_end", "UIBattleCockpitView/attackButton")
