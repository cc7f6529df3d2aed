-- #COROUTINE_SCRIPT
interrupt("Explore.Boss")
