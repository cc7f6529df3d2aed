-- #COROUTINE_SCRIPT
go("UIPartyFormationView/equipmentChangeButton", "EquipmentRing")
