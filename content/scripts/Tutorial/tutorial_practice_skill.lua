-- #COROUTINE_SCRIPT
-- Where they stand close together.
hint("Practice.Skill", "practice_end", "UIBattleCockpitView/command2/button")
