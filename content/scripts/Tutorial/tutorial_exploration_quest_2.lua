-- #COROUTINE_SCRIPT
interrupt("Explore.Key")
