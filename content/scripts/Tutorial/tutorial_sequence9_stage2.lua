-- #COROUTINE_SCRIPT
-- Its second stage: the special attack.
order("special_gauge_max")
hint("Special", "lua_script_9_special_attack_hide_ui", "UIBattleCockpitView/specialAttackButton")
