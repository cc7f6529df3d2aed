-- #COROUTINE_SCRIPT
go("UIRefineTopView/circleSelector/item06", "Characters")
