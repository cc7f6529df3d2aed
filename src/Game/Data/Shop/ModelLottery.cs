/*
 * Combines a master lottery with the player's row to tell whether it can be drawn now, at what
 * price and with which text. Limits, price and activity are worked out on each read, so they
 * follow the clock and need no refresh. The row is never altered here: after a draw, With makes a
 * new model around the new row, and ModelLotteryShop puts it in the old one's place.
 */
namespace Tarnel.Models;

/// <summary>One button of a lottery shop, and how often the player has drawn with it.</summary>
public sealed class ModelLottery(MasterLottery master, Struct.Lottery row, Masters masters, ModelRelease release)
{
    public long MasterLotteryId => master.MasterLotteryId;
    public long MasterLotteryShopId => master.MasterLotteryShopId;
    public int RewardCount => master.RewardCount;
    public LotteryConsumeType ConsumeType => master.ConsumeType;
    public long ConsumeItemId => master.ConsumeItemId;
    public int LimitDrawCount => master.LimitDrawCount;
    public int LimitDailyDrawCount => master.LimitDailyDrawCount;

    public int DrawCount => row.drawCount;
    /// <summary>
    /// Weighs the stored count against the time of the last draw and the start of the current day,
    /// so the result can change without a new row.
    /// </summary>
    public int DrawDailyCount => PeriodCount.Since(DateTimeService.ThisDay(), row.drawDailyCount, row.lastDrawAt);
    /// <summary>
    /// A limit of 0 means none. With a limit of 10, nine draws leave it open and the tenth closes
    /// it; the daily limit works alike.
    /// </summary>
    public bool IsLimitDrawCountOver => LimitDrawCount > 0 && DrawCount >= LimitDrawCount;
    public bool IsLimitDailyDrawCountOver => LimitDailyDrawCount > 0 && DrawDailyCount >= LimitDailyDrawCount;
    public bool IsClosed => IsLimitDrawCountOver || IsLimitDailyDrawCountOver;

    [Spare] public bool IsStepUp => master.Steps(masters).Any();
    [Spare] public bool IsFixed => !string.IsNullOrEmpty(master.ReplaceRateGroupStep);
    public bool IsDailySingle => LimitDailyDrawCount == 1 && RewardCount == 1;

    /// <summary>
    /// Depends on the step in the player's row, so cost and description can differ after each draw.
    /// </summary>
    private LotteryTerms Terms => master.TermsAfter(row.step, masters);

    /// <summary>
    /// A shop whose lotteries all fail this test is itself inactive outside the tutorial.
    /// </summary>
    public bool IsActive() => release.IsActive() && !IsClosed && master.HasPrice();
    [Spare] public int GetNextStep(int step) => master.TermsAfter(step, masters).Step;

    /// <summary>Of the next draw, in tickets or in gems.</summary>
    public int GetCost() => Terms.Cost;

    public string GetDescription() => Terms.Description;

    /// <summary>The prizes of its first rate: the tutorial's lottery has no other.</summary>
    public IEnumerable<MasterLotteryReward> GetRewards() =>
        masters.LotteryRate.MasterLotteryRateGroupIdIndexer[master.MasterLotteryRateGroupId].Take(1)
            .SelectMany(
                rate => masters.LotteryReward.MasterLotteryRewardGroupIdIndexer[rate.MasterLotteryRewardGroupId]);

    /// <summary>
    /// Whoever still holds the old model goes on seeing the old counts and step.
    /// </summary>
    internal ModelLottery With(Struct.Lottery lottery) => new(master, lottery, masters, release);
}
