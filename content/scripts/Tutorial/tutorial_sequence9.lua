-- #COROUTINE_SCRIPT
-- The first battle: moving, stepping, striking and a skill.
order("pause_ai")
order("begin_swipe_move_only")
order("button_disable")
hint("Move", "Walked")
order("button_enable")
order("attack_button_disable")
hint("Step", "Stepped", "UIBattleCockpitView/command1/button")
order("attack_button_enable")
order("end_swipe_move_only")
order("resume_ai")
hint("Attack", "EnemyHit", "UIBattleCockpitView/attackButton")

-- Who wins without a skill is asked for none any more.
local hasWon = false
Tutorial.AddEventListener(proxy, "AllDefeated", function()
  hasWon = true
  Tutorial.PublishEvent(proxy, "SkillUsed")
end)
hint("Skill", "SkillUsed", "UIBattleCockpitView/command2/button")
if not hasWon then hint("Finish", "AllDefeated") end
hint("Exit", "StageFinishing")
