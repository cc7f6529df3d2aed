-- #COROUTINE_SCRIPT
tell("Missions", "UIMissionView/missionList")
go("UIMissionView/btnBingo", "Bingo")

-- What the sheet owes is paid first, and would tear the words away.
arrive("UIBingoTopView/bingoPanelList")
settle(2)
tell("BingoSheet", "UIBingoTopView/bingoPanelList")
