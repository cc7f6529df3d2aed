namespace VkoUI;

public sealed partial class UIPresentBoxTopVIew : UIClassBase
{
    [Part<int>] private readonly XIUIText itemTotal;
    [Part] public readonly XIUIPresentItemCellVirtualScrollView scrollView;
    [Part] private readonly XIUIButtonExtends collectiveReceiptButton;
    [Field] private readonly SceneObject _emptyPresent;

    public override void OnSet()
    {
        collectiveReceiptButton.isLock = _emptyPresent.ActiveSelf = entity.scrollView is null or [];
    }
}

public sealed partial class XIUIPresentItemCell : XIUICustomBase
{
    [Part] private readonly XIUIThumbnail reward;
    [Part] private readonly XIUIText itemeName, detail, receiptPeriod;
    [Part] private readonly XIUIButtonExtends receiptButton;

    public override void OnSet() =>
        itemeName.Set(Wording.Format("{0} ×{1:#,0}", entity.itemeName, entity.amount));

    public partial class Entity
    {
        public int amount;
    }
}

public sealed class XIUIPresentItemCellVirtualScrollView
    : XIUIVirtualScrollView<XIUIPresentItemCell.Entity, XIUIPresentItemCell>;
