/*
 * Supplies sample data for the lottery: the top page, the draw with its skip screen, the results,
 * and the modals for tickets, gems, bonus items and point exchange. Most previews build one entity
 * and have no steps of their own. Tables use the row index to vary their rows, and the icons come
 * from AnyItem and AnyGoods. The skip screen is the exception: its entity is empty, and its steps
 * call methods on the view instead.
 */
namespace VkoUI;

public sealed class UILotteryTopViewTestController : ShopPreview<UILotteryTopView, UILotteryTopView.Entity>
{
    /// <summary>
    /// The two shops differ by index, so that both layouts can be compared.
    /// </summary>
    protected override UILotteryTopView.Entity CreateEntity() => new()
    {
        ticketIcon1 = AnyItem(), ticketPossessionAmount1 = 3, ticketIcon2 = AnyItem(), ticketPossessionAmount2 = 1,
        shops = CreateTable<XIUILotteryShop.Entity>(2, (i, shop) =>
        {
            // One folder serves both the banner and the logo, so the two pictures always belong
            // together.
            var folder = $"ImageAssets/Lottery/{(i == 0 ? "LanternPond" : "MemoryDrawer")}";
            (shop.bannerAssetPath, shop.logo, shop.name) = ($"{folder}/banner", $"{folder}/logo", $"Lottery {i + 1}");
            (shop.isExchangePoint, shop.exchangePoint, shop.openAt) = (i == 0, 120, "Until Sunday");
            // The first shop gets one button and the second gets two. The label joins the shop's
            // number, counted from 1, with the button's index, counted from 0, so the last one
            // reads "2 1".
            shop.drawButtons = CreateTable<XIUILotteryDrawButton.Entity>(i + 1, (k, button) =>
            {
                (button.label, button.buttonType) = ($"{i + 1} {k}", XIUILotteryDrawButton.ButtonType.FREE);
                (button.consumeIcon, button.consumeAmount, button.enableButton) = (AnyItem(), 150, true);
            });
        }),
    };
}

public sealed class UILotteryResultViewTestController : ShopPreview<UILotteryResultView, UILotteryResultView.Entity>
{
    /// <summary>
    /// Ten prizes alternate between AnyGoods(1) and AnyGoods(2), and prizes 1, 5 and 9 are marked
    /// as new.
    /// </summary>
    protected override UILotteryResultView.Entity CreateEntity() => new()
    {
        hasExchangePoint = true,
        exchangePoint = 130,
        rewards = CreateTable<XIUILotteryRewardThumbnail.Entity>(
            10, (i, prize) =>
                (prize.thumb, prize.name, prize.isNew) = (AnyGoods(1 + i % 2), $"Prize {i + 1}", i % 4 == 0)),
        drawButton = { label = "Float 10", consumeIcon = AnyItem(), consumeAmount = 1500, enableButton = true },
    };

    /// <summary>
    /// The label is set on the view after the update, since it is not part of the entity built
    /// above.
    /// </summary>
    protected override void OnSetViewUpdateAfter() => view.backButton.SetLabel("Back");
}

public sealed class UILotterySkipViewTestController : ShopPreview<UILotterySkipView, UILotterySkipView.Entity>
{
    /// <summary>
    /// The touch screen is turned off before it is turned on, so both changes can be seen in turn.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Offer to skip", () => view.ShowSkipButton(true)),
        Step("Wait for no touch", () => SetTouchScreen(false)),
        Step("Wait for a touch", () => SetTouchScreen(true)),
    ];

    protected override UILotterySkipView.Entity CreateEntity() => new();

    /// <summary>
    /// The touch area and its text are switched together, so the text never invites a touch that is
    /// disabled.
    /// </summary>
    private void SetTouchScreen(bool isEnabled)
    {
        view.SetTouchScreenEnabled(isEnabled);
        view.ShowTouchScreenText(isEnabled);
    }
}

public sealed class UILotteryDirectionViewTestController
    : ShopPreview<UILotteryDirectionView, UILotteryDirectionView.Entity>
{
    /// <summary>
    /// The name, thumbnail and flavor text are filled in the objects the entity already holds, so
    /// those must not be null when it is created.
    /// </summary>
    protected override UILotteryDirectionView.Entity CreateEntity() => new()
    {
        lotteryRewardName = { name = "The Last Ferry", nickName = "A memory", rarity = 4 },
        lotteryRewardThumbnail = { thumb = AnyGoods(2), isNew = true },
        lotteryRewardFlavorText = { flavorText = "It waited, as it always had." },
    };
}

public sealed class UILotteryDrawConfirmModalTestController
    : ShopPreview<UILotteryDrawConfirmModal, UILotteryDrawConfirmModal.Entity>
{
    /// <summary>
    /// The ticket counts fit a single draw: three before, two after.
    /// </summary>
    protected override UILotteryDrawConfirmModal.Entity CreateEntity() => new()
    {
        consumeType = UILotteryDrawConfirmModal.ConsumeType.TICKET,
        title = "Float 1", lotteryName = "The Lantern Pond", lotteryEndDate = "Until Sunday", message = "Use a ticket?",
        ticketIcon = AnyItem(), beforeTicketAmount = 3, afterTicketAmount = 2, hasExchangePoint = true,
        exchangePoint = 12,
    };
}

public sealed class UILotteryGemPurchaseConfirmModalTestController
    : ShopPreview<UILotteryGemPurchaseConfirmModal, UILotteryGemPurchaseConfirmModal.Entity>
{
    protected override UILotteryGemPurchaseConfirmModal.Entity CreateEntity() =>
        new() { title = 10, message = "More gems are needed.", gemAmount = 320, chargeGemAmount = 20 };
}

public sealed class UILotteryBonusItemReceiveModalTestController
    : ShopPreview<UILotteryBonusItemReceiveModal, UILotteryBonusItemReceiveModal.Entity>
{
    /// <summary>
    /// The two bonus items have the amounts 1 and 2, following their index.
    /// </summary>
    protected override UILotteryBonusItemReceiveModal.Entity CreateEntity() => new()
    {
        bonusItems = CreateTable<XIUILotteryBonusItemReceiveCell.Entity>(
            2, (i, cell) => (cell.thumb, cell.name, cell.amount) = (AnyGoods(), $"Bonus {i + 1}", i + 1)),
    };
}

public sealed class UILotteryPointExchangeModalTestController
    : ShopPreview<UILotteryPointExchangeModal, UILotteryPointExchangeModal.Entity>
{
    /// <summary>
    /// The amounts fit together: 40 owned plus the 12 offered in the cell gives 52 afterwards, so
    /// change the three together.
    /// </summary>
    protected override UILotteryPointExchangeModal.Entity CreateEntity() => new()
    {
        itemIcon = AnyItem(), itemCurrentAmount = 40, itemAfterAmount = 52,
        cells =
        [
            new()
            {
                banner = "ImageAssets/Lottery/LanternPond/menu", exchangePoint = 125,
                itemIcon = AnyItem(), itemName = "Wish Grain", itemAmount = 12,
            },
        ],
    };
}
