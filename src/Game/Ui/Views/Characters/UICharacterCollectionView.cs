namespace VkoUI;

/// <summary>The list of characters, whatever it is opened for.</summary>
public sealed partial class UICharacterCollectionView : UIClassBase
{
    [Part] public readonly XIUIScreenTitle screenTitle;
    [Part] public readonly XIUIText characterCount;
    [Part] public readonly XIUIButtonExtends addButton, sortButton, filterButton;
    [Part] public readonly XIUICharacterCollectionVirtualScrollView characters;
    [Part] public readonly XIUITutorialData tutorialData;

    [Field] private readonly UICollectionBehaviour _collection;

    public override void OnSet()
    {
        _collection.OnChangeEmptyMessage(entity.characters is null or []);
        _collection.OnChangeSortLabel(entity.displaySortKey, entity.displaySortOrder, !entity.beginsWithPupil);
        _collection.OnChangeFilterLabel(entity.isFiltered);
        filterButton.isLock = entity.lockFilterButton;
    }

    /// <summary>Points at a thumbnail, and keeps the list from scrolling it away.</summary>
    public void FocusTutorialCharacterAt(int entityIndex)
    {
        if (characters.listItems is not [_, ..] cells) return;
        var cell = cells[Math.Max(entityIndex, 0) % cells.Count].item;
        tutorialData.focusDataList[0].pointerArea!.Position = cell.Transform.Position;
        SetScrollViewLock(true);
    }

    public void SetScrollViewLock(bool isLock) => characters.ScrollView.Enabled = !isLock;

    public partial class Entity
    {
        public UIScreenConstant.Screen screen;
        public bool isFiltered, lockFilterButton;
        public UIConstant.SortKey displaySortKey;
        public UIConstant.SortOrder displaySortOrder;

        /// <summary>A lesson has put somebody first, so the list follows no order.</summary>
        public bool beginsWithPupil;
    }
}
