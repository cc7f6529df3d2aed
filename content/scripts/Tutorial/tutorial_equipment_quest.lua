-- #COROUTINE_SCRIPT
goHome("EquipmentHome")
