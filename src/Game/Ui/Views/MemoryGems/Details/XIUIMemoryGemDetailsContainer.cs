/*
 * Shows a memory gem beside its list of materials, and on another page the gem's story and its
 * lock. The base sheet fills in the limit breaks and the elemental level, and the code here then
 * chooses which objects are active for the record. A single material cell can be redrawn without
 * setting the whole record again.
 */
namespace VkoUI;

/// <summary>The gem that is chosen for a character, beside all that it could carry.</summary>
public sealed partial class XIUIMemoryGemDetailsContainer : XIUIMemoryGemSheet
{
    [Part] public readonly XIUIMemoryGemThumbnail memoryGem;
    [Part<int>] public readonly XIUIText exp;
    [Part] public readonly XIUIMaskGage expGauge;
    [Part] public readonly XIUIMemoryGemParameter
        hp, mp, physicalAttack, physicalDefence, magicAttack, magicDefence, luck;
    [Part] public readonly XIUIMemoryGemLimitBreakMaterialCellVirtualScrollView materials;
    [Part] public readonly XIUIButtonExtends memoryGemChangeButton, detailsSortButton, detailsFilterButton;

    [Field] private readonly SceneObject _emptyMessage, _memoryGemDetailsStatus, _memoryGemDetailsNonSet;
    [Field] private readonly UISortGroupButton _sortGroupButton;

    /// <summary>
    /// The index counts in the record's list, not on the screen. Where no cell is shown for it,
    /// nothing happens and the list isn't read, so a change to the record is enough until that cell
    /// is shown.
    /// </summary>
    [Spare] public void UpdateMaterialCellAt(int entityIndex) =>
        materials.ShownAt(entityIndex)?.Set(entity.materials![entityIndex]);

    public override void OnSet()
    {
        base.OnSet();
        // A gem without a thumbnail name counts as not set. The status block takes the opposite
        // state, so exactly one of the two is active.
        _memoryGemDetailsNonSet.ActiveSelf = string.IsNullOrEmpty(entity.memoryGem.thumb);
        _memoryGemDetailsStatus.ActiveSelf = !_memoryGemDetailsNonSet.ActiveSelf;
        _emptyMessage.ActiveSelf = entity.materials is null or [];
        _sortGroupButton.Show(entity.displaySortKey, entity.displaySortOrder, entity.isFiltered);
    }

    public new partial class Entity
    {
        public bool isFiltered;
        public UIConstant.SortKey displaySortKey;
        public UIConstant.SortOrder displaySortOrder;
    }
}

public sealed partial class XIUIMemoryGemDetailsStoryContainer : XIUIMemoryGemPage
{
    [Part] public readonly XIUIText name, sourceText;
    [Part] public readonly XIUITextExtends storyText;
    [Part] public readonly XIUIButtonExtends cardButton;

    [Field] private readonly UIItemLock _itemLock;

    public void SetLockButtonEnabled(bool isEnabled) => _itemLock.SetEnabled(isEnabled);

    public override void OnSet() => _itemLock.isLocked = entity.isLocked;

    protected override void OnFirstSet()
    {
        _itemLock.Init();
        // The record is read when the lock reports, not when this is registered, so the action of
        // the latest record is called.
        _itemLock.SetOnLockStateChanged(() => entity.onLockStateChanged?.Invoke(_itemLock.isLocked));
    }

    public partial class Entity
    {
        public bool isLocked;
        public Action<bool>? onLockStateChanged;
    }
}
