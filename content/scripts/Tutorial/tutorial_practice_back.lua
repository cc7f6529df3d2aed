-- #COROUTINE_SCRIPT
-- Where shells turn to whoever holds them.
hint("Practice.Back", "practice_end", "UIBattleCockpitView/attackButton")
