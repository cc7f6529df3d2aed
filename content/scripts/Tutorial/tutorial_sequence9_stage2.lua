-- #COROUTINE_SCRIPT
-- Its second stage: the special attack.
order("special_gauge_max")
hint("Special", "SpecialUsed", "UIBattleCockpitView/specialAttackButton")
