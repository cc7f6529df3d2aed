/*
 * Lets the player tick pieces, see what they would bring, confirm the sale and read its result.
 * The list in XIUIBlacksmtihEquipmentSell does the main work: OnSet refreshes its labels and
 * totals, while a change to one piece goes through OnUpdateCellAt and OnUpdateSellAmounts without
 * a full Set. XIUIBlacksmithProceeds shows the same amounts in the list, the confirmation and the
 * result.
 */
namespace VkoUI;

/// <summary>The smith's screen of sale. Its title and its room stand around the same list as his bench has.</summary>
public sealed partial class UIBlacksmithSellCollectionView : UIClassBase
{
    [Part] public readonly XIUIBlacksmtihEquipmentSell sell;
    [Part] public readonly XIUIButtonExtends addButton;
}

/// <summary>The pieces that can be sold, and what those that are ticked would bring.</summary>
public sealed partial class XIUIBlacksmtihEquipmentSell : XIUICustomBase
{
    [Part<int[]>] public readonly XIUIText count, selectedCount;
    [Part] public readonly XIUIButtonExtends sortButton, filterButton, sellButton;
    [Part] public readonly XIUIBlacksmithSellEquipmentCellVirtualScrollView cells;
    [Part] public readonly XIUIBlacksmithProceeds proceeds;

    [Field] private readonly UICollectionBehaviour _collection;

    public override void OnSet()
    {
        // A missing list and an empty one both count as empty.
        _collection.OnChangeEmptyMessage(entity.cells is null or []);
        _collection.OnChangeSortLabel(entity.displaySortKey, entity.displaySortOrder);
        _collection.OnChangeFilterLabel(entity.isFiltered);
        OnUpdateSellAmounts();
    }

    /// <summary>
    /// Does nothing when ShownAt gives no cell for the index. Otherwise the cell takes its record
    /// from entity.cells, so change that record first; the index must lie within the list.
    /// </summary>
    public void OnUpdateCellAt(int entityIndex) => cells.ShownAt(entityIndex)?.Set(entity.cells![entityIndex]);

    /// <summary>
    /// Reads the count and proceeds from the entity, so the caller must update those before the
    /// call. OnSet uses it too, which keeps the lock the same on both ways.
    /// </summary>
    public void OnUpdateSellAmounts()
    {
        selectedCount.Set(entity.selectedCount);
        proceeds.Set(entity.proceeds);
        // Only the first number, the pieces ticked, decides: [3, 30] opens the button, while [0,
        // 30], an empty array and null lock it.
        sellButton.isLock = entity.selectedCount is not [> 0, ..];
    }

    public partial class Entity
    {
        public bool isFiltered;
        public UIConstant.SortKey displaySortKey;
        public UIConstant.SortOrder displaySortOrder;
    }
}

/// <summary>What a sale brings: Gold, and whetstones of three sizes.</summary>
public sealed partial class XIUIBlacksmithProceeds : XIUICustomBase
{
    [Part<int>] public readonly XIUIText sellTotalAmount, expMaterialLarge, expMaterialMedium, expMaterialSmall;
}

public sealed partial class XIUIBlacksmithSellEquipmentCell : XIUICustomBase
{
    [Part] public readonly XIUIEquipmentThumbnail equipment;
    [Part<int>] public readonly XIUIText saleAmount;

    [Field] private readonly SceneObject _tick;

    /// <summary>
    /// One assignment feeds both, so the tick and the thumbnail's selected look can't differ.
    /// </summary>
    public override void OnSet() => equipment.SetSelected(_tick.ActiveSelf = entity.isSelect);

    public partial class Entity
    {
        public int entityIndex;
        public bool isSelect;
        public string equipmentId = "";
    }
}

public sealed class XIUIBlacksmithSellEquipmentCellVirtualScrollView
    : XIUIVirtualScrollView<XIUIBlacksmithSellEquipmentCell.Entity, XIUIBlacksmithSellEquipmentCell>;

public sealed partial class UIBlacksmithSellConfirmModal : UIModalBase
{
    [Part] public readonly XIUIEquipmentThumbnailVirtualScrollView equipments;
    [Part] public readonly XIUIBlacksmithProceeds proceeds;
    [Part] public readonly XIUIButtonExtends cancelButton, okButton;
}

public sealed partial class UIBlacksmithSellResultModal : UIModalBase
{
    [Part] public readonly XIUIBlacksmithProceeds proceeds;
    [Part] public readonly XIUIButtonExtends closeButton;

    [Field] private readonly XIUIText _message;

    public override void OnSet() => _message.Set(entity.equipmentAmount);

    public partial class Entity
    {
        public int equipmentAmount;
    }
}
