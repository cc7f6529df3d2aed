-- #COROUTINE_SCRIPT
-- The element attack, where the blows have filled its gauge.
Tutorial.HideTutorialUI(proxy)
coroutine.yield(Tutorial.WaitEvent(proxy, "lua_script_12"))
order("begin_time_stop")
tell("ElementField", "UIBattleCockpitView/aumraField")
order("end_time_stop")
hint("Element", "lua_script_12_end", "UIBattleCockpitView/spiritMagic")
