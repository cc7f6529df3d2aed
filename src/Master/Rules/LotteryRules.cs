namespace Tarnel.Master;

/// <summary>What the next draw of a lottery costs and gives: its step's terms where it has one, else its own.</summary>
public sealed record LotteryTerms(int Step, int Cost, int RateGroupId, int RewardCount, int Point, string Description);

public static class LotteryRules
{
    /// <summary>The other kinds of price are kept for later: nothing can be drawn for them.</summary>
    public static bool HasPrice(this MasterLottery lottery) =>
        lottery.ConsumeType is LotteryConsumeType.Gem or LotteryConsumeType.ChargeGem or LotteryConsumeType.Ticket;

    public static IEnumerable<MasterLotteryStep> Steps(this MasterLottery lottery, Masters masters) =>
        masters.LotteryStep.DataList.Where(step => step.MasterLotteryId == lottery.MasterLotteryId);

    /// <param name="lastStep">The one that was drawn last; 0 before the first draw.</param>
    public static LotteryTerms TermsAfter(this MasterLottery lottery, int lastStep, Masters masters)
    {
        var steps = lottery.Steps(masters).ToList();
        var next = steps.Find(step => step.Step == lastStep) is { NextStep: > 0 } last ? last.NextStep : lastStep + 1;
        var step = steps.Find(step => step.Step == next);
        var cost = lottery.ConsumeType == LotteryConsumeType.Ticket
            ? step?.TicketCost ?? lottery.TicketCost
            : step?.GemCost ?? lottery.GemCost;
        return new(
            next, cost, step?.MasterLotteryRateGroupId ?? lottery.MasterLotteryRateGroupId,
            step?.RewardCount ?? lottery.RewardCount, step?.Point ?? lottery.Point,
            step?.Description ?? lottery.Description);
    }

    /// <summary>Every prize with its chance: a rate's share of its group, in equal parts for its prizes.</summary>
    public static IEnumerable<(MasterLotteryReward Prize, double Chance)> Chances(int rateGroupId, Masters masters)
    {
        var rates = masters.LotteryRate.MasterLotteryRateGroupIdIndexer[rateGroupId].ToList();
        double total = rates.Sum(rate => (long)rate.Rate);
        return from rate in rates
               let prizes = masters.LotteryReward.MasterLotteryRewardGroupIdIndexer[rate.MasterLotteryRewardGroupId]
               from prize in prizes
               select (prize, rate.Rate / total / prizes.Count());
    }
}
