-- #COROUTINE_SCRIPT
-- Who has given one already needs no lesson.
if not shown("UIQuestSortiePrepView/cell0/memoryGem/contents") then
  offer("Gems", "UIQuestSortiePrepView/team1")
end
