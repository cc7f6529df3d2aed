-- #COROUTINE_SCRIPT
interrupt("Explore.Ways")
