namespace VkoUI;

/// <summary>What the floors of a tower or an abyss give.</summary>
public sealed partial class UITowerRewardInformationModal : UIModalBase
{
    [Part] public readonly XIUITowerFloorClearRewardCellList floors;
}

public sealed partial class XIUITowerFloorClearRewardCell : XIUICustomBase
{
    [Part] public readonly XIUIText label;
    [Part] public readonly XIUIQuestDetailsRewardList rewards;
}

public sealed class XIUITowerFloorClearRewardCellList
    : XIUIDataListBase<XIUITowerFloorClearRewardCell, XIUITowerFloorClearRewardCell.Entity>;
