-- #COROUTINE_SCRIPT
interrupt("Explore.Springs", "move_camera")
