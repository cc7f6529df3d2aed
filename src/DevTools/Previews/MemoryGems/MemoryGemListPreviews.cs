/*
 * Fills four memory gem screens with sample data: the collection, the selling list, its
 * confirmation and its result. CreateEntity hands that data to the base classes, and the two lists
 * also name their gems through Thumbnails. In the selling list a click on a gem runs Toggle, which
 * changes the entity first and only then lets the view update.
 */
using static VkoUI.GearSamples;

namespace VkoUI;

public sealed class UIMemoryGemCollectionViewTestController
    : CollectionPreview<UIMemoryGemCollectionView, UIMemoryGemCollectionView.Entity>
{
    protected override IEnumerable<UIThumbnailEntity> Thumbnails => entity.memoryGems!;

    /// <summary>
    /// The remainder spreads four kinds of gem over the 40 cells, so index 5 shows Gem(1).
    /// </summary>
    protected override UIMemoryGemCollectionView.Entity CreateEntity() =>
        new() { count = [40, 200], memoryGems = [.. Enumerable.Range(0, 40).Select(index => Gem(index % 4))] };
}

public sealed class UIMemoryGemSellCollectionViewTestController
    : CollectionPreview<UIMemoryGemSellCollectionView, UIMemoryGemSellCollectionView.Entity>
{
    private const int Price = 3000;

    /// <summary>
    /// cell1 is ticked and cleared again first, so nothing is selected when the sell button must be
    /// locked. cell4 is the first cell with isButtonLock set, so its click must leave no tick.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Tick a gem", "click memoryGems/cell1/button", "see cell1/tick"),
        Step("Take it back", "click memoryGems/cell1/button", "gone cell1/tick"),
        Check("Nothing can be sold", () => view.sellButton.isLock),
        Step("One that is carried stays", "click memoryGems/cell4/button", "gone cell4/tick"),
        .. base.Operations,
    ];

    protected override IEnumerable<UIThumbnailEntity> Thumbnails => entity.memoryGems!.Select(cell => cell.memoryGem);

    protected override UIMemoryGemSellCollectionView.Entity CreateEntity() => new()
    {
        count = [40, 200],
        selectedCount = [0, 40],
        memoryGems = CreateTable<XIUIMemoryGemSellCollectionCell.Entity>(40, (index, cell) =>
        {
            (cell.id, cell.memoryGem, cell.saleAmount) = (index, Gem(), Price);
            cell.memoryGem.button.onClick = () => Toggle(cell);
            // Indices 4, 9 and so on up to 39 are locked, eight of the 40.
            if (index % 5 == 4)
                (cell.memoryGem.overlay, cell.isButtonLock) = (UIConstant.ThumbnailOverlay.ORGANIZED, true);
        }),
    };

    private void Toggle(XIUIMemoryGemSellCollectionCell.Entity cell)
    {
        cell.isSelect = !cell.isSelect;
        // Counting afresh keeps count and sum in agreement: three ticked gems give
        // selectedCount[0] = 3 and totalAmount = 9000.
        entity.totalAmount = Price * (entity.selectedCount![0] = entity.memoryGems!.Count(it => it.isSelect));
        view.UpdateCellAt(cell.id);
        view.UpdateSellAmounts();
    }
}

public sealed class UIMemoryGemSellConfirmModalTestController
    : CharacterPreview<UIMemoryGemSellConfirmModal, UIMemoryGemSellConfirmModal.Entity>
{
    protected override UIMemoryGemSellConfirmModal.Entity CreateEntity() =>
        new() { memoryGems = [Gem(), Gem(1), Gem(2)], totalAmount = 9000 };
}

public sealed class UIMemoryGemSellResultModalTestController
    : CharacterPreview<UIMemoryGemSellResultModal, UIMemoryGemSellResultModal.Entity>
{
    protected override UIMemoryGemSellResultModal.Entity CreateEntity() =>
        new() { sellMemoryGemCount = 3, sellResultAmount = 9000 };
}
