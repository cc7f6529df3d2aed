-- #COROUTINE_SCRIPT
-- After the first quest, which was won by hand.
order("begin_time_stop")
offer("Auto", "UIBattleCockpitGameStatusView/autoButton")
order("end_time_stop")
