namespace VkoUI;

/// <summary>A day on the daily card.</summary>
public sealed partial class XIUILoginBonusNormalRewardCell : XIUICustomBase
{
    [Part] public readonly XIUILoginBonusRewardCell reward;

    /// <summary>It follows from the cell's place on the card, not from its record.</summary>
    [Field] public readonly XIUIText dayCount;

    /// <summary>The stamp comes down over the neighbours.</summary>
    public ClipRun PlayStampAnimation()
    {
        Object.SiblingIndex = int.MaxValue;
        return reward.PlayStampAnimation();
    }
}

public sealed class XIUILoginBonusNormalRewardCellList
    : XIUIDataListBase<XIUILoginBonusNormalRewardCell, XIUILoginBonusNormalRewardCell.Entity>
{
    public override void OnSet()
    {
        for (var i = 0; i < list.Length; i++) list[i].dayCount.Set(i + 1);
    }
}
