/*
 * Lets the player try pieces on, with one panel at a time shown beside the list: the piece or the
 * character. OnSet locks or frees the buttons by what the entity holds, then shows the panel that
 * was last chosen. The toggle button and the two public Show methods all go through the private
 * Show, which keeps _displayStatus, the panels and the toggle's label in step. The Update methods
 * refresh one portion from the entity, for when its values change without a full set.
 */
namespace VkoUI;

/// <summary>
/// Where pieces are tried on: six slots and the pieces for one, beside the piece or what it would change.
/// </summary>
public sealed partial class UIEquipmentChangeView : UIClassBase
{
    public enum DisplayStatus { EQUIPMENT, CHARACTER }

    [Part] public readonly XIUILoadAssetImage wearerFace;
    [Part] public readonly XIUIText wearer;
    [Part] public readonly XIUIEquipmentChangeEquipmentStatus equipmentStatus;
    [Part] public readonly XIUIEquipmentChangeCharacterStatus characterStatus;
    [Part] public readonly XIUIEquipmentChangeEquippedItems equippedItems;
    [Part] public readonly XIUIEquipmentThumbnailVirtualScrollView equipments;
    [Part] public readonly XIUIButtonExtends equipButton, refineButton, sortButton, filterButton;
    [Part] public readonly XIUITutorialData tutorialData;

    [Field] private readonly UIButton _toggleButton;
    [Field] private readonly TextLabel _toggleLabel;
    [Field] private readonly SceneObject _equipmentsEmptyMessage;
    [Field] private readonly UISortGroupButton _sortGroupButton;

    /// <summary>
    /// Kept in the view and not in the entity, so a new entity does not throw the player back to
    /// the other panel. It starts as EQUIPMENT.
    /// </summary>
    private DisplayStatus _displayStatus;

    /// <summary>
    /// A null list counts as empty.
    /// </summary>
    private bool IsEmpty => entity.equipments is null or [];

    public void ShowEquipmentStatus() => Show(DisplayStatus.EQUIPMENT);
    [Spare] public void ShowCharacterStatus() => Show(DisplayStatus.CHARACTER);
    public void PlayInAnimation() => In();
    public void PlayOutAnimation() => Out();
    public void SetEquipButtonEnabled(bool isEnabled) => equipButton.isLock = !isEnabled;
    [Spare] public void SetScrollEnabled(bool isEnabled) => equipments.ScrollView.Enabled = isEnabled;
    [Spare] public void UpdateRefineButton() => refineButton.isLock = !entity.canRefine;

    public void UpdateSortFilterButton() =>
        _sortGroupButton.Show(entity.displaySortKey, entity.displaySortOrder, entity.isFiltered);

    public void UpdateEquipmentCollection()
    {
        // With nothing listed there is nothing to sort, so the message and the lock go together.
        // The filter button stays free, since a filter may be what emptied the list.
        _equipmentsEmptyMessage.ActiveSelf = sortButton.isLock = IsEmpty;
        refineButton.isLock = IsEmpty || !entity.canRefine;
    }

    public override void OnSet()
    {
        UpdateEquipmentCollection();
        // This undoes an earlier SetEquipButtonEnabled, so a caller with a rule of its own must
        // apply it after the set.
        SetEquipButtonEnabled(!IsEmpty);
        UpdateSortFilterButton();
        Show(_displayStatus);
    }

    /// <summary>
    /// The handler reads _displayStatus at the click, so it also turns correctly after
    /// ShowEquipmentStatus was called from outside.
    /// </summary>
    protected override void OnFirstSet() => _toggleButton.onClick += () =>
        Show(_displayStatus == DisplayStatus.EQUIPMENT ? DisplayStatus.CHARACTER : DisplayStatus.EQUIPMENT);

    private void Show(DisplayStatus status)
    {
        // The status is stored first, as the toggle and the next OnSet start from it.
        var showsPiece = (_displayStatus = status) == DisplayStatus.EQUIPMENT;
        equipmentStatus.SetActive(showsPiece);
        characterStatus.SetActive(!showsPiece);
        // The label names the panel that a click would bring, not the one on view: while the piece
        // shows, it offers the statuses.
        _toggleLabel.Text =
            LocalizeTranslator.Translate(showsPiece ? "Growth.Gear.ShowStatuses" : "Growth.Gear.ShowPiece");
    }

    public partial class Entity
    {
        public bool canRefine = true, isFiltered;
        public UIConstant.SortKey displaySortKey;
        public UIConstant.SortOrder displaySortOrder;
    }
}
