namespace VkoUI;

public sealed partial class UIBingoRewardListModal : UIModalBase
{
    [Part] private readonly XIUIButtonExtends closeButton;
    [Part] private readonly XIUIBingoRewardListCompleteReward completeReward;
    [Part] private readonly XIUIBingoRewardListRewardLineList rewardLineList;
}

public sealed partial class XIUIBingoRewardListCompleteReward : XIUICustomBase
{
    [Part] private readonly XIUIText itemName;
    [Part] private readonly XIUIVisible getOverlay;
    [Part] private readonly XIUIThumbnailAmount RewardAmount184;
}

public sealed partial class XIUIBingoRewardListRewardLine : XIUICustomBase
{
    [Part<int>] private readonly XIUIText titleLabel;
    [Part] private readonly XIUIThumbnailAmountList rewardList;
    [Part] private readonly XIUIVisible getOverlay;
}

public sealed class XIUIBingoRewardListRewardLineList
    : XIUIDataListBase<XIUIBingoRewardListRewardLine, XIUIBingoRewardListRewardLine.Entity>;

public sealed partial class UIBingoLineWordingModal : UIModalBase
{
    /// <summary>How many lines were completed at once.</summary>
    public enum NumberType { ONE, TWO, THREE, FOUR, FIVE, SIX, SEVEN, EIGHT }

    [Field] private readonly XIUIText _number;

    public void PlaySe() => UISoundPlayer.Play(UISoundPlayer.SEList.MISSION_BINGO_ACHIEVE04);

    public override void OnSet() => _number.Set((int)entity.numImage + 1);

    public partial class Entity
    {
        public NumberType numImage;
    }
}

public sealed partial class UIBingoCompleteWordingModal : UIModalBase
{
    [Part] private readonly XIUIThumbnailAmount rewardAmount;

    public void PlaySe() => UISoundPlayer.Play(UISoundPlayer.SEList.MISSION_BINGO_ACHIEVE05);
}
