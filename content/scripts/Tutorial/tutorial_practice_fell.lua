-- #COROUTINE_SCRIPT
-- Where the first fight was lost, and is fought again.
hint("Fell", "practice_end", "UIBattleCockpitView/attackButton")
