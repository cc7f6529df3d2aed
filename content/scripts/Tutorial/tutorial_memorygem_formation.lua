-- #COROUTINE_SCRIPT
tell("Gems", "UIQuestSortiePrepView/team1")
