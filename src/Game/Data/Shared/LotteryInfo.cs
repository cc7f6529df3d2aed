namespace Tarnel.Models;

/// <summary>The lottery to open, and what the last draw has brought.</summary>
public sealed class LotteryInfo
{
    public long MasterLotteryShopId { get; private set; }
    public long MasterLotteryId { get; set; }
    public long TutorialResultCharacterId { get; set; }
    public List<LotteryResult>? ResultList { get; set; }
    public long MasterLotteryBonusId { get; set; }

    /// <summary>Has the lotteries open at this one; 0 for the first.</summary>
    public void OpenAt(long masterLotteryShopId) => MasterLotteryShopId = masterLotteryShopId;
}

/// <param name="isGift">Whether anything of its draw went to the present box.</param>
public sealed class LotteryResult(string instanceId, Struct.LotteryResult result, bool isGift)
{
    public string InstanceId => instanceId;
    public long RewardMasterId => result.lotteryRewardId;
    public RewardType RewardType => (RewardType)result.lotteryRewardType;
    public bool IsNew => result.isNewGained;
    [Spare] public bool IsGift => isGift;
}
