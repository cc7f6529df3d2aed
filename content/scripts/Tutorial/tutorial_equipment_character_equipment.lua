-- #COROUTINE_SCRIPT
go("UIEquipmentChangeCollectionView/characters/cell0", "Hero")
