-- #COROUTINE_SCRIPT
wait(0.6)
Novel.ExecMotionFromLua(proxy, "Qvx", "Wave")
