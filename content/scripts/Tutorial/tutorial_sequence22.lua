-- #COROUTINE_SCRIPT
-- The first quest: taking over a companion.
arrive("UIBattleCockpitView")
if shown("UIBattleCockpitView/team2/main") then
  order("pause_ai")
  hint("Switch", "TeamChanged", "UIBattleCockpitView/team2/main")
  order("resume_ai")
end
order("begin_time_stop")
tell("Auto", "UIBattleCockpitGameStatusView/autoButton")
order("end_time_stop")
