-- #COROUTINE_SCRIPT
-- Where big ones run at whoever stands still.
hint("Practice.Step", "practice_end", "UIBattleCockpitView/command1/button")
