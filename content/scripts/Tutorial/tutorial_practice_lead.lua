-- #COROUTINE_SCRIPT
-- Where somebody has stood back for long, and the others hold whom he is to fell.
hint("Fell", "practice_lead_end", "UIBattleCockpitView/attackButton")
