-- #COROUTINE_SCRIPT
-- Items, told while the battle stands still.
order("begin_time_stop")
tell("ItemPage", "UIBattleCockpitView/switchButton")
tell("UseItem")
order("end_time_stop")
