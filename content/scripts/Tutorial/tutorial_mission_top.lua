-- #COROUTINE_SCRIPT
tell("Missions", "UIMissionView/missionList")
go("UIMissionView/btnBingo", "Bingo")
tell("BingoSheet", "UIBingoTopView/bingoPanelList")
