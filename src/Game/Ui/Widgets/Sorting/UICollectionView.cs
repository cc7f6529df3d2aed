namespace VkoUI;

/// <summary>A list of things that the player has limited room for, with its order and its filter.</summary>
public abstract partial class UICollectionView : UIClassBase
{
    [Part<int[]>] public readonly XIUIText count;
    [Part] public readonly XIUIButtonExtends addButton, sortButton, filterButton;

    [Field] private readonly UICollectionBehaviour _collection;

    protected abstract bool IsEmpty { get; }

    public override void OnSet()
    {
        _collection.OnChangeEmptyMessage(IsEmpty);
        _collection.OnChangeSortLabel(entity.displaySortKey, entity.displaySortOrder, !entity.beginsWithPupil);
        _collection.OnChangeFilterLabel(entity.isFiltered);
    }

    public void ShowRoom(int owned, int limit, bool canExtend)
    {
        count.Set(entity.count = [owned, limit]);
        addButton.SetEnabled(canExtend);
    }

    public partial class Entity
    {
        public bool isFiltered;
        public UIConstant.SortKey displaySortKey;
        public UIConstant.SortOrder displaySortOrder;

        /// <summary>A lesson has put somebody first, so the list follows no order.</summary>
        public bool beginsWithPupil;
    }
}
