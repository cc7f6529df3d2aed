/*
 * Guides an evolution in two steps, first the target and then its materials, with one list for
 * both. OnSet and Reset show the first step; UpdateTargetCharacter moves on to the second, and
 * UpdateResult shows the outcome, the chosen materials and the cost. The caller puts each step's
 * data into the entity before it calls the matching method, and swaps the list through
 * UpdateMaterials. Which step is on is not stored: it shows only in the prompt and in the parts
 * that are visible.
 */
using static VkoUI.TextTranslateSetting;

namespace VkoUI;

/// <summary>
/// Its one list first offers those who can evolve, and then the materials for the one that is chosen.
/// </summary>
public sealed partial class UICharacterEvolutionView : UIClassBase
{
    [Part] public readonly XIUICharacterThumbnail targetCharacter;
    [Part] public readonly XIUICharacterThumbnailList selectedMaterials;
    [Part<int[]>] public readonly XIUITextExtends currentLevel, resultLevel;
    [Part] public readonly XIUICharacterEvolutionMaterialCellVirtualScrollView materials;
    [Part] public readonly XIUIButtonExtends sortButton, filterButton, autoSelectButton;
    [Part] public readonly XIUIConsumeButton evolutionButton;

    /// <summary>The target as a figure.</summary>
    [Part] public readonly XIUILoadSceneObjectRender unitPreview;

    [Field] private readonly SceneObject _targetDetails, _resultDetails, _emptyMessage;
    [Field] private readonly UIRarityStar _rarityStar, _resultRarity;

    /// <summary>A place for each material that the target needs.</summary>
    [Field] private readonly XIUIImageChanger[] _blankMaterials = [];
    [Field] private readonly UISortGroupButton _sortGroupButton;
    [Field] private readonly TextLabel _selectMessage;

    /// <summary>
    /// The target's rarity is also the number of materials: a target of rarity 3 needs 3.
    /// </summary>
    private int Needed => entity.targetCharacter.rarity;

    public override void OnSet()
    {
        _sortGroupButton.Show(entity.displaySortKey, entity.displaySortOrder, entity.isFiltered);
        Reset();
    }

    /// <summary>Back to the choice of a target.</summary>
    public void Reset()
    {
        Prompt(TextType.SELECT_TARGET_FOR_CHARACTER_EVOLUTION);
        _targetDetails.ActiveSelf = _resultDetails.ActiveSelf = false;
        unitPreview.Set("");
        ShowPlaces(0);
        selectedMaterials.Set([]);
        // Locked outright and not through LockAutoSelect, which would count for whatever target
        // the entity still holds.
        autoSelectButton.isLock = true;
        ShowCost();
    }

    /// <summary>
    /// Leaves the result details and the cost as they are; UpdateResult brings those up to date.
    /// </summary>
    public void UpdateTargetCharacter()
    {
        Prompt(TextType.SELECT_MATERIAL_FOR_CHARACTER_EVOLUTION);
        _targetDetails.ActiveSelf = true;
        targetCharacter.Set(entity.targetCharacter);
        unitPreview.Set(entity.unitPreview);
        currentLevel.Set(entity.currentLevel);
        (_rarityStar.maxNum, _rarityStar.num) = (entity.targetCharacter.maxRarity, Needed);
        ShowPlaces(Needed);
        LockAutoSelect();
    }

    public void UpdateMaterials()
    {
        materials.Set(entity.materials);
        // Unlike a bare empty pattern, this also shows the message when the list is null.
        _emptyMessage.ActiveSelf = entity.materials is null or [];
    }

    /// <summary>
    /// Redraws one cell from its record, if it is on show. The index must lie within
    /// entity.materials, which may not be null by then.
    /// </summary>
    public void UpdateMaterialCellAt(int entityIndex) =>
        materials.ShownAt(entityIndex)?.Set(entity.materials![entityIndex]);

    public void UpdateResult()
    {
        // An empty thumbnail means that no target is chosen, so the view stays in the first step.
        if (string.IsNullOrEmpty(entity.targetCharacter.thumb)) return;
        _resultDetails.ActiveSelf = true;
        (_resultRarity.maxNum, _resultRarity.num) = (entity.resultMaxRarity, entity.resultRarity);
        resultLevel.Set(entity.resultLevel);
        // A null selection is drawn as an empty one.
        selectedMaterials.Set(entity.selectedMaterials ?? []);
        LockAutoSelect();
        ShowCost();
    }

    /// <summary>
    /// The empty message is renewed along with the prompt, since the list may have changed with the
    /// step.
    /// </summary>
    private void Prompt(TextType text)
    {
        _selectMessage.Text = Default.GetText(text);
        _emptyMessage.ActiveSelf = entity.materials is null or [];
    }

    private void ShowPlaces(int count)
    {
        foreach (var (index, place) in _blankMaterials.Index())
        {
            // With a count of 3, places 0 to 2 show and the rest hide; a count of 0 hides them
            // all.
            place.SetActive(index < count);
            // Each place is given the total and not its own index, so all of them look alike for
            // one target.
            place.Set(count);
        }
    }

    /// <summary>
    /// Locked when the selection is full or too few cells are usable. For a need of 3, 2 chosen
    /// with 4 usable leaves it open, while 3 chosen or only 2 usable locks it. A null selection is
    /// never full, and a null list counts as no cells.
    /// </summary>
    private void LockAutoSelect() => autoSelectButton.isLock = entity.selectedMaterials?.Length == Needed
        || (entity.materials ?? [])
            .Count(cell => cell.character.overlay != UIConstant.ThumbnailOverlay.DISABLED) < Needed;

    private void ShowCost()
    {
        // The record goes in first, so that the lock from canEvolution is not replaced by it. This
        // view only reads canEvolution; the caller has to work it out before UpdateResult.
        evolutionButton.Set(entity.evolutionButton);
        evolutionButton.isLock = !entity.canEvolution;
    }

    public partial class Entity
    {
        public int resultRarity, resultMaxRarity;
        public bool canEvolution, isFiltered;
        public UIConstant.SortKey displaySortKey;
        public UIConstant.SortOrder displaySortOrder;

        /// <summary>
        /// Reads and writes the button's own record, so the cost is held once; ShowCost brings a
        /// change to the screen.
        /// </summary>
        public int requiredAmount { get => evolutionButton.amount; set => evolutionButton.amount = value; }
        public bool isEnoughRequiredAmount { get => evolutionButton.isEnoughAmount; set =>
            evolutionButton.isEnoughAmount = value; }
    }
}

public sealed partial class XIUICharacterEvolutionMaterialCell : XIUICharacterSelectableCell;

/// <summary>
/// Takes the base cell's entity type, so the same kind of record serves for targets and for
/// materials.
/// </summary>
public sealed class XIUICharacterEvolutionMaterialCellVirtualScrollView
    : XIUIVirtualScrollView<XIUICharacterSelectableCell.Entity, XIUICharacterEvolutionMaterialCell>;
