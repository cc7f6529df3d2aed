namespace VkoUI;

/// <summary>A plainer shop of one currency. No screen shows it.</summary>
public sealed partial class UIItemExchangeShopView : UIClassBase
{
    [Part] private readonly XIUIText screenTitle, possessionAmount;
    [Part] private readonly XIUILoadAssetImage consumeIcon;
    [Part] private readonly XIUIExchangeShopItemCellVirtualScrollView exchangeItems;
}
