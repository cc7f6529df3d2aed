-- #COROUTINE_SCRIPT
-- A panel of the hero's board.
tap("UICharacterDetailsView/aumraBoardTab", "BoardTab")
go("UICharacterDetailsView/panels/cell0/button", "Panel")
go("UIAumraBoardUnlockConfirmModal/unlockButton", "OpenPanel")
tell("BoardDone", "UICharacterDetailsView/bulkUnlockButton")
