/*
 * Fills the shop screens and their exchange dialogs with sample records, so that each can be
 * looked at and stepped through as a gallery page. On load a page makes its record with
 * CreateEntity; Set hands it to the view and then runs OnSetViewUpdateAfter. The steps in
 * Operations change that same record or press its buttons. The item exchange dialog also does the
 * sums that follow its slider.
 */
namespace VkoUI;

public sealed class UIShopTopViewTestController : ShopPreview<UIShopTopView, UIShopTopView.Entity>
{
    private const int MenuCreateNum = 30;

    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Without the ring", () => OnMenuReCreate(true)),
        Step("With the ring", () => OnMenuReCreate(false)),
        Step("The menu goes", () => view.StartOutAnimation()),
        Step("The menu comes", () => view.StartInAnimation()),
    ];

    protected override UIShopTopView.Entity CreateEntity() => new() { menuScrollView = CreateMenu(noRing: false) };

    protected override void OnSetViewUpdateAfter()
    {
        // IsFirstSet stays true through this hook and is cleared after it, so later sets refresh
        // the menu without playing it in again.
        if (IsFirstSet) view.StartInAnimation();
    }

    private void OnMenuReCreate(bool noRing)
    {
        // The new menu is kept in the record, so a later Set shows it too.
        entity.menuScrollView = CreateMenu(noRing);
        view.Set(entity);
    }

    private XIUIShopTopMenu.Entity[] CreateMenu(bool noRing) =>
        CreateTable<XIUIShopTopMenu.Entity>(MenuCreateNum, (i, menu) => Fill(menu, i, noRing));

    private void Fill(XIUIShopTopMenu.Entity menu, int i, bool noRing)
    {
        // The ring takes only the first place: with noRing false, entry 0 becomes the selector and
        // the buttons are numbered 02 to 30; with noRing true they run from 01.
        if (i > 0 || noRing)
        {
            menu.amountButton = new() { icon = AnyItem(), label = $"記念コイン交換所{i + 1:D2}", displayAmount = false };
            return;
        }
        menu.menuItemType = XIUIShopTopMenu.MenuItemType.CIRCLE_SELECTOR;
        menu.circleSelector.circleItems =
            CreateTable<UITopMenuCircleItem.Entity>(4, (type, item) => item.circleButton.itemType = type);
    }
}

public sealed class UIExchangeShopViewTestController : ShopPreview<UIExchangeShopView, UIExchangeShopView.Entity>
{
    /// <summary>
    /// The first step only changes the record and the second hands it to the view, so their order
    /// matters.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
        [Step("Other goods", () => entity.itemScrollView = Lines()), Step("Lay them out", Set)];

    protected override UIExchangeShopView.Entity CreateEntity() => new()
    {
        screenTitle = "Odds and Ends", isTab = true, label1 = "Coins", label2 = "Stamps",
        icon1 = AnyItem(), icon2 = AnyItem(), possessionIcon1 = AnyItem(), possessionIcon2 = AnyItem(),
        possessionAmount1 = 420, possessionAmount2 = 999_999, itemScrollView = Lines(),
    };
}

public sealed class UIItemExchangeShopViewTestController
    : ShopPreview<UIItemExchangeShopView, UIItemExchangeShopView.Entity>
{
    protected override IEnumerable<PageStep> Operations =>
        [Step("Other goods", () => entity.exchangeItems = Lines()), Step("Lay them out", Set)];

    protected override UIItemExchangeShopView.Entity CreateEntity() =>
        new() { screenTitle = "Ripples", possessionAmount = "420", consumeIcon = AnyItem(), exchangeItems = Lines() };
}

public sealed class UIItemExchangeModalTestController : ShopPreview<UIItemExchangeModal, UIItemExchangeModal.Entity>
{
    /// <summary>
    /// These lie close to the display limit: 999,900 plus the slider's 200 is 1,000,100, shown as
    /// 999,999+, while one exchange takes 1,000,000 down to 999,950.
    /// </summary>
    private const int ITEM_SUM = 999_900, EXCHANGE_ITEM_SUM = 1_000_000, Rate = 50;

    /// <summary>
    /// Each step builds on the state before it: the slider starts at 1, so one more makes 999,900 +
    /// 2.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("One more", "click incTriangleButton", "expect afterItemCount 999902"),
        Step("As many as may be", "click maxButton", "expect afterItemCount 999,999+"),
        Step("None", "click resetButton", "expect afterItemCount 999900"),
    ];

    protected override UIItemExchangeModal.Entity CreateEntity() => new()
    {
        item = AnyGoods(), itemName = "Goods", itemDetails = "What they are good for.",
        exchangeItem = AnyGoods(), exchangeItemName = "Coins", exchangeRate = Rate,
        beforeItemCount = Display(ITEM_SUM), beforeExchangeItemCount = Display(EXCHANGE_ITEM_SUM),
        slider = { minValue = 0, maxValue = 200, value = 1 },
    };

    /// <summary>
    /// By now SetEventTempLog has given buttons without an action one that logs, so these
    /// assignments must replace it. The record then goes to view.Set again; the page's own Set
    /// would call this hook without end.
    /// </summary>
    protected override void OnSetViewUpdateAfter()
    {
        entity.slider.onPress = Choose;
        entity.decTriangleButton.onPress = () => Choose(entity.slider.value - 1);
        entity.incTriangleButton.onPress = () => Choose(entity.slider.value + 1);
        entity.maxButton.onClick = () => Choose(entity.slider.maxValue);
        entity.resetButton.onClick = () => Choose(0);
        view.Set(entity);
        Choose(entity.slider.value);
    }

    private static string Display(int amount) => amount > 999_999 ? "999,999+" : $"{amount}";

    private void Choose(float wanted)
    {
        // Clamps first, then drops any fraction: 12.7 becomes 12, and the -1 that the minus button
        // asks for at 0 stays 0.
        var count = (int)Math.Clamp(wanted, 0, entity.slider.maxValue);
        (entity.slider.value, entity.exchangeCount) = (count, $"{count}");
        entity.afterItemCount = Display(ITEM_SUM + count);
        entity.afterExchangeItemCount = Display(EXCHANGE_ITEM_SUM - count * Rate);
        view.SetSlider();
    }
}

public sealed class UIItemExchangeConfirmModalTestController
    : ShopPreview<UIItemExchangeConfirmModal, UIItemExchangeConfirmModal.Entity>
{
    protected override UIItemExchangeConfirmModal.Entity CreateEntity() => new()
    {
        question = "Shall we?",
        beforeExchangeItem = AnyGoods(), beforeTotal = "Coins", beforeExchangeTotal = "500",
        afterExchangeItem = AnyGoods(1), afterTotal = "Goods", afterExchangeTotal = "10",
    };
}
