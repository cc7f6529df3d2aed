-- #COROUTINE_SCRIPT
tell("Missions", "UIMissionView/missionList")
go("UIMissionView/btnBingo", "Bingo")

-- What the sheet owes is paid first, and would tear the words away.
arrive("UIBingoTopView/bingoPanelList")
for _ = 1, 10 do
  pause(0.2)
  while not shown("UIBingoTopView/bingoPanelList") do pause(0.2) end
end
tell("BingoSheet", "UIBingoTopView/bingoPanelList")
