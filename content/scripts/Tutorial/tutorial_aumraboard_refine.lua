-- #COROUTINE_SCRIPT
-- The hero learns from a diary.
tap("UICharacterDetailsView/refineTab", "GrowthTab")
tap("UICharacterDetailsView/refineContainer/materials/cell0/maxButton", "Diaries")
go("UICharacterDetailsView/refineContainer/refineButton", "Train")
tell("Trained")
