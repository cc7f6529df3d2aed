-- #COROUTINE_SCRIPT
interrupt("Explore.Chests", "move_camera")
