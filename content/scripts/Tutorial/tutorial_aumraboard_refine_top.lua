-- #COROUTINE_SCRIPT
go("UIRefineTopView/item06/button", "Characters")
