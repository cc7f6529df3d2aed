-- #COROUTINE_SCRIPT
go("UIHomeView/formation/button", "EquipmentFormation")
