namespace Tarnel.Server.Routes;

/// <summary>Turns the points of lotteries that have ended into their reward; the rest of a division is lost.</summary>
sealed class LotteryPointClose : Route<Request.Lottery.Point.Close, Response.Lottery.Point.Close>
{
    protected override Response.Lottery.Point.Close Answer(Request.Lottery.Point.Close request, Call call)
    {
        foreach (var row in call.Master.LotteryPointItem.DataList)
        {
            var id = row.MasterLotteryPointItemId;
            var points = call.Player.items.Find(item => item.masterItemId == id)?.quantity ?? 0;
            if (points < 1 || !call.Releases.IsOpen(row.AutoExchangeReleaseLabel)) continue;
            call.Rewards.Tell(call.Pay(Cost.Item(id, points)));
            foreach (var reward in call.Master.Reward.MasterRewardGroupIdIndexer[row.AutoExchangeMasterRewardGroupId])
            {
                if (row.AutoExchangeRate > 0 && points >= row.AutoExchangeRate)
                    call.Rewards.Give(reward, points / row.AutoExchangeRate);
            }
        }
        return new() { reward = call.Rewards.Changed };
    }
}

/// <summary>The prize that the player has kept from the opening's draw. A second one gives nothing.</summary>
sealed class TutorialLotterySets : Route<Request.Tutorial.Lottery.Sets, Response.Tutorial.Lottery.Sets>
{
    protected override Response.Tutorial.Lottery.Sets Answer(Request.Tutorial.Lottery.Sets request, Call call)
    {
        var lottery = call.Master.Lottery.DataList.FirstOrDefault(lottery =>
            call.Master.LotteryShop.Require(lottery.MasterLotteryShopId).IsTutorial
            && LotteryRules.Chances(lottery.MasterLotteryRateGroupId, call.Master)
                .Any(chance => chance.Prize.LotteryRewardId == request.masterCharacterId))
            ?? throw new Refused(ErrorCode.Lottery, "That is no prize of the first draw");
        if (!call.Player.hasFirstPrize)
        {
            call.Rewards.Give(RewardType.Character, request.masterCharacterId, 1);
            call.Missions.Count(MissionType.LotteryCount, 1, lottery.MasterLotteryShopId);
        }
        call.Player.hasFirstPrize = true;
        return new() { reward = call.Rewards.Changed, missions = call.Missions.All };
    }
}
