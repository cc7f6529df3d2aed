-- #COROUTINE_SCRIPT
-- Putting something on, and where it is made better.
goHome("EquipmentHome")
go("UIHomeView/character/button", "EquipmentCharacters")
go("UICharacterCollectionView/characters/cell0", "Hero")
go("UICharacterDetailsView/equipmentButton", "EquipmentButton")
tap("UIEquipmentChangeView/equippedItems/head", "Head")
pause(0.3)
if shown("UIEquipmentChangeView/equipments/cell0") then
  tap("UIEquipmentChangeView/equipments/cell0", "PickEquipment")
  tap("UIEquipmentChangeView/equipButton", "Wear")
  go("UIEquipmentChangeView/refineButton", "RefineButton")
  tell("Bench", "UIBlacksmithEquipmentModal/enhancementMaterialCellList")
else
  tell("Refine")
end
