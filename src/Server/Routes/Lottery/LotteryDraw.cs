namespace Tarnel.Server.Routes;

public sealed class LotteryDraw : Route<Request.Lottery.Draw, Response.Lottery.Draw>
{
    /// <summary>A rate of the group by its weight, then one of its prizes.</summary>
    public static MasterLotteryReward Prize(int rateGroupId, Masters master, Random random)
    {
        var rate = random.One([.. master.LotteryRate.MasterLotteryRateGroupIdIndexer[rateGroupId]], row => row.Rate);
        return random.One([.. master.LotteryReward.MasterLotteryRewardGroupIdIndexer[rate.MasterLotteryRewardGroupId]]);
    }

    protected override Response.Lottery.Draw Answer(Request.Lottery.Draw request, Call call)
    {
        var lottery = call.Master.Lottery.Find(request.masterLotteryId)
            ?? throw new Refused(ErrorCode.Lottery, "There is no such lottery");
        var shop = call.Master.LotteryShop.Require(lottery.MasterLotteryShopId);
        var drawn = ProgressOf(lottery, call);
        if (!IsOpen(lottery, shop, drawn, call)) throw new Refused(ErrorCode.Lottery, "The lottery is closed");

        var terms = lottery.TermsAfter(drawn.step, call.Master);
        var paid = call.Pay(lottery.ConsumeType switch
        {
            LotteryConsumeType.Ticket => Cost.Item(lottery.ConsumeItemId, terms.Cost),
            LotteryConsumeType.ChargeGem => Cost.PaidGems(terms.Cost),
            _ => Cost.Gems(terms.Cost),
        });
        LotteryResult[] results = [.. Enumerable.Range(0, terms.RewardCount).Select(_ => Give(terms, call))];
        if (shop.MasterLotteryPointItemId != 0) GivePoints(shop.MasterLotteryPointItemId, terms.Point, call);
        (drawn.drawCount, drawn.drawDailyCount) = (drawn.drawCount + 1, drawn.drawDailyCount + 1);
        (drawn.lastDrawAt, drawn.step) = (call.Now, terms.Step);
        drawn.issueRewardCount += results.Length;
        call.Missions.Count(MissionType.LotteryCount, results.Length, shop.MasterLotteryShopId);
        return new()
        {
            lottery = drawn, lotteryResults = results, masterZidLotteryBonusId = GiveBonus(lottery, terms.Step, call),
            reward = call.Rewards.Changed, gems = [paid.Gem], items = paid.Items, missions = call.Missions.All,
        };
    }

    private static Lottery ProgressOf(MasterLottery lottery, Call call)
    {
        var drawn = call.Player.lotteries.Find(row => row.masterLotteryId == lottery.MasterLotteryId);
        if (drawn is null)
            call.Player.lotteries.Add(
                drawn = new() { masterLotteryId = lottery.MasterLotteryId, registeredAt = call.Now });
        var today = GameDay.Start(GameDay.In(call.Now, call.Player.region));
        drawn.drawDailyCount = PeriodCount.Since(today, drawn.drawDailyCount, drawn.lastDrawAt);
        return drawn;
    }

    // The opening's draw is free and has no limit: it is made on the device, and its one prize has a route of its own.
    private static bool IsOpen(MasterLottery lottery, MasterLotteryShop shop, Lottery drawn, Call call) =>
        !shop.IsTutorial && lottery.HasPrice()
        && call.Releases.IsOpen(shop.ReleaseLabel) && call.Releases.IsOpen(lottery.ReleaseLabel)
        && (shop.DisplayTime < 1 || call.Now < call.Player.status.registeredAt + shop.DisplayTime)
        && (lottery.LimitDrawCount < 1 || drawn.drawCount < lottery.LimitDrawCount)
        && (lottery.LimitDailyDrawCount < 1 || drawn.drawDailyCount < lottery.LimitDailyDrawCount);

    private static LotteryResult Give(LotteryTerms terms, Call call)
    {
        var prize = Prize(terms.RateGroupId, call.Master, call.Random);
        var isNew = !call.Player.HasEverOwned(prize.LotteryRewardId);
        call.Player.everOwned.Add(prize.LotteryRewardId);
        call.Rewards.Give((RewardType)prize.LotteryRewardType, prize.LotteryRewardId, 1);
        return new()
        {
            lotteryRewardId = prize.LotteryRewardId, lotteryRewardType = prize.LotteryRewardType, isNewGained = isNew,
        };
    }

    private static void GivePoints(long itemId, int points, Call call) =>
        call.Rewards.Give(RewardType.Item, itemId, Math.Min(points, call.Rewards.RoomFor(RewardType.Item, itemId)));

    private static long GiveBonus(MasterLottery lottery, int step, Call call)
    {
        var roll = call.Random.Next(Ratios.Whole);
        foreach (var bonus in call.Master.LotteryBonus.MasterLotteryIdIndexer[lottery.MasterLotteryId])
        {
            if ((bonus.Step != 0 && bonus.Step != step) || (roll -= bonus.Rate) >= 0) continue;
            foreach (var reward in call.Master.Reward.MasterRewardGroupIdIndexer[bonus.MasterRewardGroupId])
                call.Rewards.Give(reward.RewardType, reward.RewardItemId, reward.Quantity, reward.MasterRewardId);
            return bonus.MasterLotteryBonusId;
        }
        return 0;
    }
}
