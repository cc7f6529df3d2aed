-- #COROUTINE_SCRIPT
-- The first quest: taking over a companion.
arrive("UIBattleCockpitView")
if shown("UIBattleCockpitView/team2/main") then
  order("pause_ai")
  order("character_change_unlock")
  hint("Switch", "lua_script_22_switch_end", "UIBattleCockpitView/team2/main")
  order("resume_ai")
end
order("character_change_unlock")
order("begin_time_stop")
tell("Auto", "UIBattleCockpitGameStatusView/autoButton")
order("end_time_stop")
