-- #COROUTINE_SCRIPT
-- A growth board, the first time that the player opens one.
offer("BoardPanels", "UICharacterDetailsView/aumraBoardContainer/bulkUnlockButton")
