-- #COROUTINE_SCRIPT
interrupt("Explore.Boss")
interrupt("Explore.Circle", "move_camera")
