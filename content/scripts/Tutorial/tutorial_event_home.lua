-- #COROUTINE_SCRIPT
go("UIHomeView/quest/button", "EventHome")
