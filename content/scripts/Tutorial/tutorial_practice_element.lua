-- #COROUTINE_SCRIPT
-- As soon as the sparks are complete.
hint("Practice.Element", "practice_end", "UIBattleCockpitView/spiritMagic")
