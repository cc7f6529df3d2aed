-- #COROUTINE_SCRIPT
-- Where the lantern is all but full.
hint("Practice.Special", "practice_end", "UIBattleCockpitView/specialAttackButton")
