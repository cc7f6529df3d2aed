namespace VkoUI;

/// <summary>All rewards of one band of places.</summary>
public sealed partial class UIRankingRewardConfirmModal : UIModalBase
{
    [Part] public readonly XIUIButtonExtends closeButton;
    [Part] public readonly XIUIText rankingTitle;
    [Part] public readonly XIUIRankingRewardConfirmCellVirtualScrollView cells;
}

public sealed partial class XIUIRankingRewardConfirmCell : XIUICustomBase
{
    [Part] public readonly XIUIThumbnail thumbnail;
    [Part] public readonly XIUIText name;
}

public sealed class XIUIRankingRewardConfirmCellVirtualScrollView
    : XIUIVirtualScrollView<XIUIRankingRewardConfirmCell.Entity, XIUIRankingRewardConfirmCell>;
