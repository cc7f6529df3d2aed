-- #COROUTINE_SCRIPT
-- The first panel of a growth board.
go("UIHomeView/character/button", "BoardReady")
go("UICharacterCollectionView/characters/cell0", "BoardOwner")
tap("UICharacterDetailsView/aumraBoardTab", "BoardTab")
offer("BoardPanels", "UICharacterDetailsView/aumraBoardContainer/bulkUnlockButton")
