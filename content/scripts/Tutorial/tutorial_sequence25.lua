-- #COROUTINE_SCRIPT
-- The first draw.
go("UILotteryTopView/drawButtons/cell0", "Draw")
arrive("UILotteryResultView")
offer("Keep", "UILotteryResultView/backButton")
