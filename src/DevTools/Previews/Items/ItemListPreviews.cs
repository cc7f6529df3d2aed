/*
 * Tries out the item collection and the two modals for selling an item. In the collection, a tap
 * lowers that cell's count and redraws the cell if it is on screen. In the confirm modal, the
 * slider and buttons lead to Choose, which updates the amount, the slider and the total together
 * and sets the view again; Sell lowers the stock first and then goes through Choose as well.
 */
namespace VkoUI;

public sealed class UIItemCollectionViewTestController : CharacterPreview<UIItemCollectionView,
UIItemCollectionView.Entity>
{
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Tap a full stack", "click cells/cell0/button", "contains cell0/possessionNumText 9,998"),
        Step("None at all", () => view.Set(new() { cells = [] })),
        Step("It says so", "see emptyMessage", "gone footerText"),
    ];

    protected override UIItemCollectionView.Entity CreateEntity() => new()
    {
        cells = CreateTable<XIUIItemCollectionCell.Entity>(40, (index, cell) =>
        {
            // The first cell starts at 10,000, the smallest count that Possession shortens; the
            // others hold 1 to 499.
            var count = index == 0 ? 10_000 : Random.Next(1, 500);
            (cell.id, cell.possessionNumText) = (index, Possession(count));
            // The count is captured separately for each cell, so taps add up: 10,000 becomes
            // 9,998, then 9,996.
            cell.thumbnail.button.onClick = () =>
            {
                cell.possessionNumText = Possession(count -= 2);
                // ShownAt may give null for a cell that is not on screen; its record already holds
                // the new text by then.
                view.cells.ShownAt(index)?.Set(cell);
            };
            cell.thumbnail.thumb = GetRotationRepeatPath("ImageAssets/Thumb/Item/{0}");
            cell.thumbnail.assetType = UIConstant.ThumbnailAssetType.ITEM;
        }),
    };

    /// <summary>
    /// The limit is 10,000: a count of 9,999 still gives its own digits, and anything from 10,000
    /// up gives "9999+".
    /// </summary>
    private static string Possession(int count) => count < 10_000 ? $"{count}" : "9999+";
}

public sealed class UIItemSellConfirmModalTestController
    : CharacterPreview<UIItemSellConfirmModal, UIItemSellConfirmModal.Entity>
{
    private const int Owned = 5, Price = 10;

    /// <summary>
    /// The reset before the sale matters: the first step chose all five, and the two increments
    /// must start from zero to sell two and leave 5 - 2 = 3.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("All of them", "click maxButton"),
        Check("They can be sold, and no more", () => !view.sellButton.isLock && view.maxButton.isLock),
        Step("None", "click resetButton"),
        Check("Nothing can be sold", () => view.sellButton.isLock),
        Step("Sell two", "click incrementTriangleButton", "click incrementTriangleButton", "click sellButton"),
        Step("Three are left", "contains amount 3"),
    ];

    /// <summary>
    /// The handlers read the entity when they are pressed, not when it is built, so after a sale of
    /// two the max button chooses three.
    /// </summary>
    protected override UIItemSellConfirmModal.Entity CreateEntity() => new()
    {
        name = "Whetstone", amount = Owned, sellPrice = Price,
        item = { thumb = "Item_0022_ReinforceEquip-Medium", assetType = UIConstant.ThumbnailAssetType.ITEM },
        slider = { maxValue = Owned, onPress = value => Choose((int)value) },
        decrementTriangleButton = { onPress = () => Choose(entity.sellAmount - 1) },
        incrementTriangleButton = { onPress = () => Choose(entity.sellAmount + 1) },
        maxButton = { onClick = () => Choose(entity.amount) },
        resetButton = { onClick = () => Choose(0) },
        sellButton = { onClick = Sell },
    };

    private void Sell()
    {
        // The subtraction runs first and its result also becomes the slider's maximum, so both go
        // from 5 to 3 when two are sold. Choose must come afterwards, as it clears sellAmount.
        entity.slider.maxValue = entity.amount -= entity.sellAmount;
        Choose(0);
    }

    /// <summary>
    /// Keeps the slider, the amount and the total in agreement; a count of 2 gives a total of 20.
    /// </summary>
    private void Choose(int count)
    {
        (entity.slider.value, entity.sellAmount, entity.total) = (count, count, count * Price);
        view.Set(entity);
    }
}

public sealed class UIItemSellModalTestController : CharacterPreview<UIItemSellModal, UIItemSellModal.Entity>
{
    /// <summary>
    /// The figures agree with each other: 5 - 2 is three sold, for 30 in all.
    /// </summary>
    protected override UIItemSellModal.Entity CreateEntity() => new()
    {
        name = "Whetstone", price = 30, beforeAmount = 5, afterAmount = 2,
        item = { thumb = "Item_0022_ReinforceEquip-Medium", assetType = UIConstant.ThumbnailAssetType.ITEM },
    };
}
