-- #COROUTINE_SCRIPT
interrupt("Explore.Chests")
