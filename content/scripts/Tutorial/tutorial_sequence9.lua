-- #COROUTINE_SCRIPT
-- The first battle: moving, stepping, striking and a skill.
order("pause_ai")
lock("ring_command_tap_lock")
order("begin_swipe_move_only")
hint("Move", "lua_script_9_move_end")
lock("enable_skill_button")
hint("Step", "lua_script_9_step_end", "UIBattleCockpitView/command1/button")
lock("ring_command_tap_unlock")
order("end_swipe_move_only")
order("resume_ai")
hint("Attack", "lua_script_9_attack_end", "UIBattleCockpitView/attackButton")

-- Who wins without a skill is asked for none any more.
local hasWon = false
Tutorial.AddEventListener(proxy, "lua_script_9_skill_end", function()
  hasWon = true
  Tutorial.PublishEvent(proxy, "lua_script_9_skill_hide_ui")
end)
hint("Skill", "lua_script_9_skill_hide_ui", "UIBattleCockpitView/command2/button")
if not hasWon then hint("Finish", "lua_script_9_skill_end") end
hint("Exit", "tutorial_stage_end")
