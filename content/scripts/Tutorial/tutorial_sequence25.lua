-- #COROUTINE_SCRIPT
-- The first draw.
go("UILotteryTopView/drawButtons/cell0", "Draw")
arrive("UILotteryResultView")
tell("Keep", "UILotteryResultView/backButton")
