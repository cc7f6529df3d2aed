-- #COROUTINE_SCRIPT
go("UICharacterCollectionView/characters/cell0", "Hero")
