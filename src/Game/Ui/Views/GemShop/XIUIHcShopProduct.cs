namespace VkoUI;

/// <summary>One product of the gem shop. Its four kinds differ in their layouts.</summary>
public abstract partial class XIUIHcShopProduct : XIUICustomBase
{
    [Part] private readonly XIUILoadAssetImage item;
    [Part] private readonly XIUITextExtends productName, saleDetails, purchasesDeadline, purchasesCount, label;
    [Part<int>] private readonly XIUIText gems;
    [Part] private readonly XIUIThumbnailAmountList contents;
    [Part] private readonly XIUIButtonExtends purchaseButton, productDetailButton;
    [Part] private readonly XIUIVisible isRecommendLabel, isLimitTimeLabel, isSale, isSaleDetails;

    [Field] private readonly SceneObject _gemCount;

    public override void OnSet() => _gemCount.ActiveSelf = entity.contents is null or [];
}

public sealed class XIUIHcShopProductNormal : XIUIHcShopProduct;
public sealed class XIUIHcShopProductPickUp : XIUIHcShopProduct;
public sealed class XIUIHcShopProductSpecial : XIUIHcShopProduct;
public sealed class XiUIHcShopProductSpecialTwo : XIUIHcShopProduct;

public sealed class XIUIHcShopProductNormalList : XIUIDataListBase<XIUIHcShopProductNormal, XIUIHcShopProduct.Entity>;

public sealed class XiUIHcShopProductSpecialTwoList
    : XIUIDataListBase<XiUIHcShopProductSpecialTwo, XIUIHcShopProduct.Entity>;

/// <summary>A row of a page: one banner, or up to two products side by side.</summary>
public sealed partial class XIUIHcShopProductCell : XIUICustomBase
{
    [Part] private readonly XIUIHcShopProductPickUp productPickUp;
    [Part] private readonly XIUIHcShopProductNormalList productNormalList;

    public override void OnSet() =>
        productPickUp.Object.ActiveSelf = !(productNormalList.Object.ActiveSelf = entity.productNormalList is [_, ..]);
}

public sealed class XIUIHcShopProductCellList : XIUIDataListBase<XIUIHcShopProductCell, XIUIHcShopProductCell.Entity>;

/// <summary>A page with one large banner, or products in two columns.</summary>
public sealed partial class XIUIHcShopProductContents : XIUICustomBase
{
    [Part] private readonly XIUIHcShopProductSpecial productSpecial;
    [Part] private readonly XiUIHcShopProductSpecialTwoList productSpecialTwoList;

    public bool IsEmpty() =>
        string.IsNullOrEmpty(entity.productSpecial.item) && entity.productSpecialTwoList is null or [];

    public override void OnSet()
    {
        var isList = productSpecialTwoList.Object.ActiveSelf = entity.productSpecialTwoList is [_, ..];
        productSpecial.Object.ActiveSelf = !isList && !IsEmpty();
    }
}
