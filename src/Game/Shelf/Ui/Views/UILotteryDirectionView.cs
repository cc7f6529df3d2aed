namespace VkoUI;

/// <summary>The parts that name a prize, together. No screen shows it: the show places them itself.</summary>
public sealed partial class UILotteryDirectionView : UIClassBase
{
    [Part] private readonly XIUILotteryRewardName lotteryRewardName;
    [Part] private readonly XIUILotteryRewardThumbnail lotteryRewardThumbnail;
    [Part] private readonly XIUILotteryRewardFlavorText lotteryRewardFlavorText;
}
