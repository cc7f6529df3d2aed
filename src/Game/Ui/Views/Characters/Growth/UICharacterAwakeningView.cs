/*
 * Lists the characters who can awaken and shows cost and outcome for the ticked one. The ticks
 * live in the cell entities, and HasChoice reads them anew each time, so there is no separate
 * selection to keep in step. After changing a tick, the caller fills in target, result and
 * material and calls UpdateResult, which redraws the details, the button and the list. OnSet and
 * Reset end in the same method.
 */
using static VkoUI.UIDesignConstant;

namespace VkoUI;

/// <summary>Those who are ready to awaken, and what that takes for the one who is ticked.</summary>
public sealed partial class UICharacterAwakeningView : UIClassBase
{
    [Part] public readonly XIUICharacterThumbnail targetCharacter, resultCharacter;
    [Part] public readonly XIUIButtonExtends materialButton;
    [Part] public readonly XIUILoadAssetImage material;

    /// <summary>Owned and required.</summary>
    [Part<int[]>] public readonly XIUIText materialAmount;
    [Part] public readonly XIUICharacterSelectableCellVirtualScrollView characters;
    [Part] public readonly XIUIButtonExtends sortButton, filterButton;
    [Part] public readonly XIUIConsumeButton awakeningButton;

    /// <summary>The one who is ticked, as a figure.</summary>
    [Part] public readonly XIUILoadSceneObjectRender unitPreview;

    [Field] private readonly SceneObject _resultDetails, _emptyMessage;

    /// <summary>The conditions while nobody meets them, else the request to choose.</summary>
    [Field] private readonly XIUIFrame _awakeningCellContainer;
    [Field] private readonly UISortGroupButton _sortGroupButton;

    /// <summary>
    /// A null list counts as no choice.
    /// </summary>
    private bool HasChoice => entity.characters?.Any(cell => cell.isSelect) == true;

    public override void OnSet()
    {
        _awakeningCellContainer.Set(entity.isSatisfyRequirements);
        _sortGroupButton.Show(entity.displaySortKey, entity.displaySortOrder, entity.isFiltered);
        // The pattern matches an empty list but not null, so the message stays hidden while there
        // is no list at all.
        _emptyMessage.ActiveSelf = entity.characters is [];
        UpdateResult();
    }

    public void UpdateResult()
    {
        _resultDetails.ActiveSelf = HasChoice;
        _awakeningCellContainer.SetActive(!HasChoice);
        targetCharacter.Set(entity.targetCharacter);
        resultCharacter.Set(entity.resultCharacter);
        unitPreview.Set(HasChoice ? entity.unitPreview : "");
        material.Set(entity.material);
        // The format is chosen before the amounts are set, so that they are written with it.
        materialAmount.FormatText = entity.isEnoughMaterialAmount ? StyleFormat.AMOUNTS
            : StyleFormat.NOT_ENOUGH_AMOUNTS;
        materialAmount.Set(entity.materialAmount);
        UpdateButtonEnabled();
        // This must follow UpdateButtonEnabled, which sets the button from its record and would
        // put the record's amount back over the 0.
        if (!HasChoice) awakeningButton.amount.Set(0);
        // The ticks may have changed inside the same records, so the list is built again from
        // them.
        characters.Rebuild(entity.characters);
    }

    public void UpdateButtonEnabled()
    {
        // Worked out here and stored in the entity, so a value that the caller puts there is
        // overwritten. All four conditions must hold; enough money with too little material still
        // locks the button.
        entity.canAwakening = HasChoice
            && entity is { isEnoughRequiredAmount: true, isEnoughMaterialAmount: true, isSatisfyRequirements: true };
        // The lock is set after the record, so that it has the last word.
        awakeningButton.Set(entity.awakeningButton);
        awakeningButton.isLock = !entity.canAwakening;
    }

    /// <summary>Nobody is ticked.</summary>
    public void Reset()
    {
        // Only the ticks are cleared; target, result and material stay in the entity while
        // UpdateResult hides the details.
        foreach (var cell in entity.characters ?? []) cell.isSelect = false;
        UpdateResult();
    }

    public partial class Entity
    {
        /// <summary>
        /// The first two start as true, so a caller has to report what is lacking.
        /// </summary>
        public bool isEnoughMaterialAmount = true, isSatisfyRequirements = true, canAwakening, isFiltered;
        public UIConstant.SortKey displaySortKey;
        public UIConstant.SortOrder displaySortOrder;

        /// <summary>
        /// Passes straight through to the button's record, so there is no second copy; the button
        /// shows a change after the next UpdateButtonEnabled.
        /// </summary>
        public int requiredAmount { get => awakeningButton.amount; set => awakeningButton.amount = value; }
        public bool isEnoughRequiredAmount { get => awakeningButton.isEnoughAmount; set =>
            awakeningButton.isEnoughAmount = value; }
    }
}
