-- #COROUTINE_SCRIPT
-- The growth board, and the training that feeds it.
arrive("UIQuestResultView/homeButton", "UIHomeView")
if not shown("UIHomeView") then go("UIQuestResultView/homeButton", "BoardHome") end
arrive("UIHomeView")
go("UIHomeView/character/button", "Characters")
go("UICharacterCollectionView/characters/cell0", "Hero")
tap("UICharacterDetailsView/aumraBoardTab", "BoardTab")
go("UICharacterDetailsView/panels/cell0/button", "Panel")
go("UIAumraBoardUnlockConfirmModal/unlockButton", "OpenPanel")
tell("BoardDone", "UICharacterDetailsView/bulkUnlockButton")
order("show_episodes")
tap("UIQuestEpisodeView/trainingTab", "TrainingTab")
tell("Training")
