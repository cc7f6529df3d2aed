namespace VkoUI;

/// <summary>An exchange shop's lines, with a tab for each of its two currencies where it has two.</summary>
public sealed partial class UIExchangeShopView : UIClassBase
{
    [Part] private readonly XIUIText screenTitle, label1, label2;
    [Part] private readonly XIUILoadAssetImage possessionIcon1, possessionIcon2, icon1, icon2;
    [Part<int>] public readonly XIUIText possessionAmount1, possessionAmount2;
    [Part] private readonly XIUITabButton tabButton1, tabButton2;
    [Part] public readonly XIUIExchangeShopItemCellVirtualScrollView itemScrollView;
    [Field] private readonly SceneObject _tabs, _possessionPoints, _possessionPoint2;

    public override void OnSet()
    {
        _possessionPoints.ActiveSelf = entity.displayPossessionAmount;
        _tabs.ActiveSelf = _possessionPoint2.ActiveSelf = entity.isTab;
        SetFocusedTab();
    }

    public void SetFocusedTab()
    {
        tabButton1.SetSelected(entity.focusedTabIndex == 0);
        tabButton2.SetSelected(entity.focusedTabIndex != 0);
    }

    public partial class Entity
    {
        public bool displayPossessionAmount = true, isTab;
        public int focusedTabIndex;
    }
}

public sealed partial class XIUIExchangeShopItemCell : XIUICustomBase
{
    [Part] private readonly XIUIText exchangeExpires, exchangeCondition, itemName, exchangeLimitCountText;
    [Part] private readonly XIUIThumbnail item;
    [Part] private readonly XIUIConsumeButton exchangeButton;
    [Part] private readonly XIUIVisible isNew;

    public override void OnSet() => exchangeButton.isLock = entity.isLock;

    public partial class Entity
    {
        public bool isLock;
    }
}

public sealed class XIUIExchangeShopItemCellVirtualScrollView
    : XIUIVirtualScrollView<XIUIExchangeShopItemCell.Entity, XIUIExchangeShopItemCell>;
