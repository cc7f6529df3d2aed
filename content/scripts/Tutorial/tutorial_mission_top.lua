-- #COROUTINE_SCRIPT
offer("Missions", "UIMissionView/missionList")
-- What he receives is shown first, and some errands lead away.
Tutorial.HideTutorialUI(proxy)
repeat pause(0.3) until not Tutorial.IsPlayerHeld()
if shown("UIMissionView/btnBingo") then offer("BingoSheet", "UIMissionView/btnBingo") end
