-- #COROUTINE_SCRIPT
-- Where they come from all sides.
hint("Practice.Ring", "practice_end", "UIBattleCockpitView/specialAttackButton")
