-- #COROUTINE_SCRIPT
-- Somebody has been hurt for the first time.
order("pause_ai")
hint("ItemPage", "PageSwitched", "UIBattleCockpitView/switchButton")
order("resume_ai")
interrupt("UseItem")
