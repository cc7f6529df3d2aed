/*
 * Supplies sample data for the gem shop: the product list, the spending history, the age check and
 * the purchase confirmations. Most previews here only build one entity with fixed figures and
 * random icons. The shop's top modal also has steps that switch between its sections, and it gets
 * its goods from Product, whose index decides which label, deadline or sale a product carries.
 */
namespace VkoUI;

public sealed class UIHcShopTopModalTestController : ShopPreview<UIHcShopTopModal, UIHcShopTopModal.Entity>
{
    /// <summary>
    /// Each click is paired with the container it should bring up, and CreateEntity gives each of
    /// those containers at least one product.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Gems", "click gemButton", "see gemHcShopProductContainer"),
        Step("Monthly", "click subscribeButton", "see subscribeProductContents"),
        Step("Passes", "click battlePassButton", "see battlePassProductContents"),
    ];

    /// <summary>
    /// The indexes 0 to 6 are handed out once each, so no two products share a name. The first
    /// container gets one pick-up product in its first entry and two normal products in its second.
    /// </summary>
    protected override UIHcShopTopModal.Entity CreateEntity() => new()
    {
        amount = 1250,
        consumeIcon = AnyItem(),
        hcShopProductContainer =
            [new() { productPickUp = Product(0) }, new() { productNormalList = [Product(1), Product(2)] }],
        gemHcShopProductContainer = [new() { productNormalList = [Product(3)] }],
        subscribeProductContents = { productSpecial = Product(4) },
        battlePassProductContents = { productSpecialTwoList = [Product(5), Product(6)] },
    };

    /// <summary>
    /// The index picks the case: 0 is recommended, 1 has a time limit and a deadline, 2 is on sale,
    /// and 3 and up are plain. Only 0 and 1 list contents, three thumbnails with the amounts 1, 11
    /// and 21. The figures follow the index too, so product 3 is named "Product 4", costs $3.99 and
    /// gives 360 gems.
    /// </summary>
    private XIUIHcShopProduct.Entity Product(int i) => new()
    {
        item = GetRandomPath("ImageAssets/Thumb/Item/{0}", isComplete: true),
        productName = $"Product {i + 1}", label = $"${i}.99", gems = 100 * i + 60, purchasesCount = "1 left",
        isRecommendLabel = i == 0, isLimitTimeLabel = i == 1, purchasesDeadline = i == 1 ? "Until Sunday" : "",
        isSale = i == 2, isSaleDetails = i == 2, saleDetails = "20% OFF",
        contents = i > 1 ? [] : CreateTable<XIUIThumbnailAmount.Entity>(
            3, (n, cell) => (cell.reward, cell.amount) = (AnyGoods(n), 10 * n + 1)),
    };
}

public sealed class UIHcShopUseHistoryModalTestController
    : ShopPreview<UIHcShopUseHistoryModal, UIHcShopUseHistoryModal.Entity>
{
    /// <summary>
    /// The day counts down from 28, so the twenty rows run from 2030/05/28 to 2030/05/09, newest
    /// first. More than 28 rows would bring the day to 00.
    /// </summary>
    protected override UIHcShopUseHistoryModal.Entity CreateEntity() => new()
    {
        paidAmount = 300, freeAmount = 950, consumeIcon = AnyItem(),
        cells = CreateTable<XIUIHcShopUseHistoryCell.Entity>(20, (i, cell) =>
        {
            (cell.useDate, cell.useTime, cell.useDetail) = ($"2030/05/{28 - i:00}", "12:00", "The Lantern Pond");
            (cell.usePaid, cell.useFree) = ("0", "-150");
        }),
    };
}

public sealed class UIHcShopUseHistoryDetailsModalTestController
    : ShopPreview<UIHcShopUseHistoryDetailsModal, UIHcShopUseHistoryDetailsModal.Entity>
{
    protected override UIHcShopUseHistoryDetailsModal.Entity CreateEntity() =>
        new() { dateTime = "2030/05/06 12:00", detail = "A Cup of Gems", paidGemAmount = 500, freeGemAmount = 50 };
}

public sealed class UIHcShopAgeConfirmSetModalTestController
    : ShopPreview<UIHcShopAgeConfirmSetModal, UIHcShopAgeConfirmSetModal.Entity>
{
    protected override UIHcShopAgeConfirmSetModal.Entity CreateEntity() => new() { thisYear = 2030 };
}

public sealed class UIHcShopAgeConfirmModalTestController
    : ShopPreview<UIHcShopAgeConfirmModal, UIHcShopAgeConfirmModal.Entity>
{
    protected override UIHcShopAgeConfirmModal.Entity CreateEntity() => new() { confirmMessage = "2001/04" };
}

public sealed class UIHcShopGemPurchaseConfirmModalTestController
    : ShopPreview<UIHcShopGemPurchaseConfirmModal, UIHcShopGemPurchaseConfirmModal.Entity>
{
    protected override UIHcShopGemPurchaseConfirmModal.Entity CreateEntity() =>
        new() { paidGemAmount = 500, freeGemAmount = 50 };
}

public sealed class UIHcShopPackPurchaseConfirmModalTestController
    : ShopPreview<UIHcShopPackPurchaseConfirmModal, UIHcShopPackPurchaseConfirmModal.Entity>
{
    /// <summary>
    /// The four reward amounts are passed as text, "1" to "4". The scroll container is filled
    /// through a nested initializer, which sets members on the object the entity already holds and
    /// does not create one.
    /// </summary>
    protected override UIHcShopPackPurchaseConfirmModal.Entity CreateEntity() => new()
    {
        itemName = "The Packed Lunch", price = "$2.99", limitCount = "1 left", limitPeriod = "Until Sunday",
        itemImage = GetRandomPath("ImageAssets/Thumb/Item/{0}", isComplete: true),
        scrollContainer =
        {
            payAmount = 300, noPayAmount = 30, description = "Everything for the first long walk.",
            rewardContainer = CreateTable<XIUIHcShopPackPurchaseConfirmItemCell.Entity>(
                4, (i, cell) => (cell.reward, cell.amount) = (AnyGoods(i), $"{i + 1}")),
        },
    };
}
