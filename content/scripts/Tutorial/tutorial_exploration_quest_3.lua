-- #COROUTINE_SCRIPT
interrupt("Explore.Traps", "move_camera")
