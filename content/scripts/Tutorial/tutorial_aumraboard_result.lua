-- #COROUTINE_SCRIPT
arrive("UIQuestResultView/homeButton", "UIQuestSelectionView")
if shown("UIQuestSelectionView") then
  go("UIFrontView/backButton", "BoardHome")
  goHome("BoardHome")
else
  go("UIQuestResultView/homeButton", "BoardHome")
end
