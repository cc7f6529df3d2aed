-- #COROUTINE_SCRIPT
go("UIFormationTopView/item06/button", "EquipmentRing")
