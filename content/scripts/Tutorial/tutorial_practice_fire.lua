-- #COROUTINE_SCRIPT
-- In the mill, where all burns.
hint("Practice.Fire", "practice_end")
