/*
 * Lets the player tick gems to sell, asks for confirmation and tells the result. The counts and
 * amounts come ready in the records, and the views only show them. After a tick, the caller
 * changes the record and then refreshes both the cell and the sums, since neither method does the
 * other's work.
 */
namespace VkoUI;

/// <summary>The gems that can be sold, and what those that are ticked would bring.</summary>
public sealed partial class UIMemoryGemSellCollectionView : UICollectionView
{
    [Part] public readonly XIUIMemoryGemSellCollectionCellVirtualScrollView memoryGems;
    [Part<int[]>] public readonly XIUIText selectedCount;
    [Part<int>] public readonly XIUIText totalAmount;
    [Part] public readonly XIUIButtonExtends sellButton;

    protected override bool IsEmpty => entity.memoryGems is null or [];

    public override void OnSet()
    {
        base.OnSet();
        UpdateSellAmounts();
    }

    /// <summary>
    /// The id is the index in the record's list. A gem with no cell on the screen is skipped.
    /// </summary>
    public void UpdateCellAt(int pId) => memoryGems.ShownAt(pId)?.Set(entity.memoryGems![pId]);

    public void UpdateSellAmounts()
    {
        selectedCount.Set(entity.selectedCount);
        totalAmount.Set(entity.totalAmount);
        // Only the first number, the count of ticked gems, decides. [3, 20] opens the button,
        // while [0, 20], an empty list and null lock it.
        sellButton.isLock = entity.selectedCount is not [> 0, ..];
    }
}

public sealed partial class XIUIMemoryGemSellCollectionCell : XIUICustomBase
{
    [Part] public readonly XIUIMemoryGemThumbnail memoryGem;
    [Part<int>] public readonly XIUIText saleAmount;

    [Field] private readonly SceneObject _tick;

    public override void OnSet()
    {
        // One assignment feeds both, so the tick and the thumbnail's own mark can't differ.
        memoryGem.SetSelected(_tick.ActiveSelf = entity.isSelect);
        memoryGem.SetButtonEnabled(!entity.isButtonLock);
    }

    public partial class Entity
    {
        /// <summary>Its place in the list.</summary>
        public int id;
        public bool isSelect, isButtonLock;
    }
}

public sealed class XIUIMemoryGemSellCollectionCellVirtualScrollView
    : XIUIVirtualScrollView<XIUIMemoryGemSellCollectionCell.Entity, XIUIMemoryGemSellCollectionCell>;

public sealed partial class UIMemoryGemSellConfirmModal : UIModalBase
{
    [Part] public readonly XIUIMemoryGemThumbnailVirtualScrollView memoryGems;
    [Part<int>] public readonly XIUIText totalAmount;
    [Part] public readonly XIUIButtonExtends cancelButton, decideButton;
}

public sealed partial class UIMemoryGemSellResultModal : UIModalBase
{
    [Part] public readonly XIUIButtonExtends closeButton;

    [Field] private readonly XIUIText _message;

    /// <summary>
    /// The order matters, as the message takes its numbers by place: first the gems sold, then the
    /// amount they brought. Selling 3 for 1500 passes [3, 1500].
    /// </summary>
    public override void OnSet() => _message.Set((int[])[entity.sellMemoryGemCount, entity.sellResultAmount]);

    public partial class Entity
    {
        public int sellMemoryGemCount, sellResultAmount;
    }
}
