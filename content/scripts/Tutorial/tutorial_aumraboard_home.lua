-- #COROUTINE_SCRIPT
go("UIHomeView/character/button", "Characters")
