namespace VkoUI;

public sealed partial class UIMissionRewardReceiveModal : UIClassBase
{
    [Part] private readonly XIUIModalWindow modal;
    [Part] private readonly XIUIMissionRewardReceiveCellVirtualScrollView cells;
    [Part] private readonly XIUIButtonExtends okButton;
}

public sealed partial class XIUIMissionRewardReceiveCell : XIUICustomBase
{
    [Part] private readonly XIUIThumbnail reward;
    [Part<int>] private readonly XIUIText amount;
    [Part] private readonly XIUIText name;
}

public sealed class XIUIMissionRewardReceiveCellVirtualScrollView
    : XIUIVirtualScrollView<XIUIMissionRewardReceiveCell.Entity, XIUIMissionRewardReceiveCell>;
