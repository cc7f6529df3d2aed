-- #COROUTINE_SCRIPT
interrupt("Explore.Traps")
