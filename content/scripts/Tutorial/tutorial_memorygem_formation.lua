-- #COROUTINE_SCRIPT
offer("Gems", "UIQuestSortiePrepView/team1")
