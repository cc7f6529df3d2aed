-- #COROUTINE_SCRIPT
interrupt("Explore.Ways", "move_camera")
