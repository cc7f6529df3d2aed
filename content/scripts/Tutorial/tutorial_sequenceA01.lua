-- #COROUTINE_SCRIPT
-- The lane at night: the element attack, once the field is seen to be full.
order("element_attack_gauge_max")
coroutine.yield(Tutorial.WaitEvent(proxy, "TutorialUIHandlerA01_Start"))
order("begin_time_stop")
tell("ElementField", "UIBattleCockpitView/spiritMagic")
order("end_time_stop")
order("element_attack_free")
hint("Element", "TutorialUIHandlerA01_End", "UIBattleCockpitView/spiritMagic")
