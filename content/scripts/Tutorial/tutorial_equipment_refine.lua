-- #COROUTINE_SCRIPT
tell("Bench", "UIBlacksmithEquipmentModal/enhancementMaterialCellList")
