-- #COROUTINE_SCRIPT
-- The first draw.
arrive("UILotteryTopView")
go("UILotteryTopView/drawButtons/cell0", "Draw")
arrive("UILotteryResultView")
tell("Keep", "UILotteryResultView/backButton")
