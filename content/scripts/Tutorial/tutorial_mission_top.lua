-- #COROUTINE_SCRIPT
tell("Missions", "UIMissionView/missionList")
go("UIMissionView/btnBingo", "Bingo")

-- What the sheet owes is paid first, and would tear the words away.
arrive("UIBingoTopView/bingoPanelList")
vanish("UIBingoTopView/beginnerTab/badge/plate")
settle(1)
tell("BingoSheet", "UIBingoTopView/bingoPanelList")
