namespace VkoUI;

/// <summary>A product with all that it holds, before it is bought.</summary>
public sealed partial class UIHcShopPackPurchaseConfirmModal : UIModalBase
{
    [Part] private readonly XIUIText itemName, limitPeriod, limitCount, price;
    [Part] private readonly XIUILoadAssetImage itemImage;
    [Part] private readonly XIUIHcShopPackPurchaseConfirmScrollContainer scrollContainer;
    [Part] public readonly XIUIButtonExtends specificTransactionButton, fundingPaymentButton, noButton;
    [Part] private readonly XIUICurrencyButton buyButton;
    [Field] private readonly RectTransform _windowRect;
    [Field] private readonly int _listWindowHeight = 0, _noListWindowHeight = 0;

    public override void OnSet()
    {
        var hasList = entity.scrollContainer is { rewardContainer: [_, ..] } or { description.Length: > 0 };
        _windowRect.SetSizeDelaY(hasList ? _listWindowHeight : _noListWindowHeight);
        if (hasList) scrollContainer.SetListLayout();
        else scrollContainer.SetSingleItemLayout();
        buyButton.amount.Set(entity.price);
    }
}

public sealed partial class XIUIHcShopPackPurchaseConfirmScrollContainer : XIUICustomBase
{
    [Part<int>] private readonly XIUIText noPayAmount, payAmount;
    [Part] private readonly XIUIHcShopPackPurchaseConfirmItemCellList rewardContainer;
    [Part] private readonly XIUIText description;
    [Field] private readonly SceneObject _goods;

    public void SetListLayout() => _goods.ActiveSelf = true;
    public void SetSingleItemLayout() => _goods.ActiveSelf = false;
}

public sealed partial class XIUIHcShopPackPurchaseConfirmItemCell : XIUICustomBase
{
    [Part] private readonly XIUIThumbnail reward;
    [Part] private readonly XIUIText amount;
}

public sealed class XIUIHcShopPackPurchaseConfirmItemCellList
    : XIUIDataListBase<XIUIHcShopPackPurchaseConfirmItemCell, XIUIHcShopPackPurchaseConfirmItemCell.Entity>;

/// <summary>Shows the gems at hand and offers more.</summary>
public sealed partial class UIHcShopGemPurchaseConfirmModal : UIModalBase
{
    [Part<int>] private readonly XIUITextExtends freeGemAmount, paidGemAmount;
    [Part] private readonly XIUIButtonExtends cancelButton, gemPurchaseButton;
}
