-- #COROUTINE_SCRIPT
go("UIFormationTopView/circleSelector/item06", "EquipmentRing")
