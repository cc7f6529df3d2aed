-- #COROUTINE_SCRIPT
offer("Bench", "UIBlacksmithEquipmentModal/enhancementMaterialCellList")
