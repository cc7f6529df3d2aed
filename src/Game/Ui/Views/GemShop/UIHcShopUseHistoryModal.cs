namespace VkoUI;

/// <summary>One page of the changes of the player's gems.</summary>
public sealed partial class UIHcShopUseHistoryModal : UIModalBase
{
    [Part] public readonly XIUIButtonExtends closeButton, backButton, nextButton;
    [Part<int>] private readonly XIUIText paidAmount, freeAmount;
    [Part] private readonly XIUILoadAssetImage consumeIcon;
    [Part] public readonly XIUIHcShopUseHistoryCellVirtualScrollView cells;
    [Field] private readonly SceneObject _empty;

    public override void OnSet() => _empty.ActiveSelf = entity.cells is null or [];
}

public sealed partial class XIUIHcShopUseHistoryCell : XIUICustomBase
{
    [Part] private readonly XIUITextExtends useDate, useTime, useDetail, usePaid, useFree;
    [Part] private readonly XIUIButtonExtends touchArea;
}

public sealed class XIUIHcShopUseHistoryCellVirtualScrollView
    : XIUIVirtualScrollView<XIUIHcShopUseHistoryCell.Entity, XIUIHcShopUseHistoryCell>;

public sealed partial class UIHcShopUseHistoryDetailsModal : UIModalBase
{
    [Part] private readonly XIUITextExtends dateTime, detail;
    [Part<int>] private readonly XIUITextExtends freeGemAmount, paidGemAmount;
    [Part] private readonly XIUIButtonExtends okButton;
}
