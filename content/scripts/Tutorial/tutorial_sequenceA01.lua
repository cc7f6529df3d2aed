-- #COROUTINE_SCRIPT
-- The lane at night: the element attack.
order("begin_time_stop")
tell("ElementField", "UIBattleCockpitView/aumraField")
order("end_time_stop")
order("element_attack_gauge_max")
hint("Element", "TutorialUIHandlerA01_End", "UIBattleCockpitView/spiritMagic")
