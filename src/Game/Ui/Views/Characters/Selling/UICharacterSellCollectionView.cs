/*
 * Lists characters for sale with the running totals, and declares the dialog that asks for
 * confirmation. OnSet draws the labels and the totals; after a tick has changed, OnUpdateCellAt
 * and OnUpdateSellAmounts redraw one cell and the totals without touching the rest. The sums are
 * not worked out here but read from the entity, so it has to be updated before these calls.
 */
using static VkoUI.UIConstant;

namespace VkoUI;

/// <summary>The characters that can be sold, and what those that are ticked would bring.</summary>
public sealed partial class UICharacterSellCollectionView : UIClassBase
{
    [Part<int[]>] public readonly XIUIText count, selectedCount;
    [Part] public readonly XIUIButtonExtends addButton, sortButton, filterButton, sellButton;
    [Part] public readonly XIUICharacterSellCollectionCellVirtualScrollView cells;
    [Part<int>] public readonly XIUIText totalAmount, statusWaterAmount, blackTazloCoinAmount;

    [Field] private readonly UICollectionBehaviour _collection;

    public override void OnSet()
    {
        _collection.OnChangeEmptyMessage(entity.cells is null or []);
        _collection.OnChangeSortLabel(entity.displaySortKey, entity.displaySortOrder);
        _collection.OnChangeFilterLabel(entity.isFiltered);
        OnUpdateSellAmounts();
    }

    /// <summary>
    /// The index is used both to find the shown cell and to pick the record, so it must be the
    /// position in entity.cells. Nothing happens if ShownAt finds no cell.
    /// </summary>
    public void OnUpdateCellAt(int pThumbId) => cells.ShownAt(pThumbId)?.Set(entity.cells![pThumbId]);

    public void OnUpdateSellAmounts()
    {
        selectedCount.Set(entity.selectedCount);
        totalAmount.Set(entity.totalAmount);
        statusWaterAmount.Set(entity.statusWaterAmount);
        blackTazloCoinAmount.Set(entity.blackTazloCoinAmount);
        // Only the first number counts: [3, 20] opens the button, while [0, 20], an empty array
        // and null lock it.
        sellButton.isLock = entity.selectedCount is not [> 0, ..];
    }

    public partial class Entity
    {
        public bool isFiltered;
        public SortKey displaySortKey;
        public SortOrder displaySortOrder;
    }
}

/// <summary>Ticked, it shows its price and what else it brings: water before coins.</summary>
public sealed partial class XIUICharacterSellCollectionCell : XIUICharacterSelectableCell
{
    [Part<int>] public readonly XIUIText saleAmount;

    [Field] public readonly XIUIImageChanger item;
    [Field] public readonly XIUIText itemAmount;
    [Field] private readonly SceneObject _sellAmountGroup, _itemAmountGroup;

    public override void OnSet()
    {
        // The base draws what the cell shares with other selectable cells; the lines below add
        // only what belongs to a sale.
        base.OnSet();
        // The first match wins, as there is room for one item: 5 water and 2 coins show 5 water.
        // With neither, the kind is NONE and the amount 0, which keeps the item group hidden.
        var (kind, amount) = entity switch
        {
            { statusWaterAmount: > 0 and var water } => (CharacterSellItem.STATUS_WATER, water),
            { blackTazloCoinAmount: > 0 and var coins } => (CharacterSellItem.BLACK_TAZLO_COIN, coins),
            _ => (CharacterSellItem.NONE, 0),
        };
        item.Set(kind);
        itemAmount.Set(amount);
        _sellAmountGroup.ActiveSelf = entity.isSelect;
        // The price needs only the tick, but the item also needs an amount, so a character that
        // brings gold alone shows no empty item.
        _itemAmountGroup.ActiveSelf = entity.isSelect && amount > 0;
    }

    public new partial class Entity
    {
        public int blackTazloCoinAmount, statusWaterAmount;

        /// <summary>Its place in the list.</summary>
        public int id { get => entityIndex; set => entityIndex = value; }

        /// <summary>
        /// Empties the record for reuse. The place in the list is kept, and the character record is
        /// reset in place rather than replaced.
        /// </summary>
        public void Reset()
        {
            character.Reset();
            (saleAmount, blackTazloCoinAmount, statusWaterAmount, isSelect) = (0, 0, 0, false);
        }
    }
}

public sealed class XIUICharacterSellCollectionCellVirtualScrollView
    : XIUIVirtualScrollView<XIUICharacterSellCollectionCell.Entity, XIUICharacterSellCollectionCell>;

public sealed partial class UICharacterSellConfirmModal : UIModalBase
{
    [Part] public readonly XIUICharacterCollectionVirtualScrollView characters;
    [Part<int>] public readonly XIUIText totalAmount, statusWaterAmount, blackTazloCoinAmount;
    [Part] public readonly XIUIButtonExtends cancelButton, decideButton;
}
