/*
 * Shows the three ways a character grows, awakening, evolution and limit break, each with its view
 * and its confirmation modal. In the views the cells call a Choose method, which changes the
 * ticks, works out the result in the entity and then has the view redraw the cells and the result.
 * The modals only display fixed samples. Awakening allows a single choice, evolution first asks
 * who evolves and then for materials, and limit break counts the ticked materials.
 */
namespace VkoUI;

public sealed class UICharacterAwakeningViewTestController
    : CharacterPreview<UICharacterAwakeningView, UICharacterAwakeningView.Entity>
{
    /// <summary>
    /// The lock is checked while a character is chosen, so that it's the 10 of 30 material that
    /// causes it and not a missing choice. The second click on the same cell takes the choice back.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Choose one", "click characters/cell1", "see resultCharacter"),
        Check("Ten of thirty are too few", () => view.awakeningButton.isLock),
        Step("Let go of that one", "click characters/cell1", "gone resultCharacter"),
    ];

    protected override UICharacterAwakeningView.Entity CreateEntity() => new()
    {
        characters = Cells<XIUICharacterSelectableCell.Entity>(9, Choose), material = "Item_0024_Awake",
        materialAmount = [10, 30], isEnoughMaterialAmount = false,
    };

    private void Choose(XIUICharacterSelectableCell.Entity tapped)
    {
        // The tapped cell flips and the others are cleared, so either one cell is selected or
        // none. The lines below read tapped.isSelect after this, as the new state.
        foreach (var cell in entity.characters!) cell.isSelect = cell == tapped && !cell.isSelect;
        view.characters.Refresh();
        (entity.targetCharacter, entity.resultCharacter) = (Fenna(5, 100), Fenna(6, 101));
        // The two sample characters take on the picture of the tapped cell, so the result shows
        // the one that was chosen.
        entity.targetCharacter.thumb = entity.resultCharacter.thumb = tapped.character.thumb;
        (entity.canAwakening, entity.unitPreview) = (tapped.isSelect, Figure);
        // A second tap has just cleared the selection, and then the view is emptied instead of
        // showing a result.
        if (tapped.isSelect) view.UpdateResult();
        else view.Reset();
    }
}

public sealed class UICharacterEvolutionViewTestController
    : CharacterPreview<UICharacterEvolutionView, UICharacterEvolutionView.Entity>
{
    /// <summary>
    /// Decides what a tap on a cell means: while false it chooses who evolves, once true it ticks a
    /// material. Drop sets it back.
    /// </summary>
    private bool _isSelectEvolutionCharacter;

    /// <summary>
    /// The first click only fills the target and leaves its cell unticked. The second one ticks a
    /// material, hence false and then true.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Choose who evolves, and a material", "click materials/cell0", "click materials/cell1"),
        Check("Only the material is ticked", () => entity.materials is [{ isSelect: false }, { isSelect: true }, ..]),
    ];

    protected override UICharacterEvolutionView.Entity CreateEntity() => new()
    {
        materials = Cells<XIUICharacterEvolutionMaterialCell.Entity>(24, Choose), resultMaxRarity = 6,
        currentLevel = [60, 60], resultLevel = [60, 70],
    };

    private void Choose(XIUICharacterEvolutionMaterialCell.Entity cell)
    {
        if (_isSelectEvolutionCharacter)
        {
            cell.isSelect = !cell.isSelect;
            // The list is rebuilt from the ticks each time, so it follows the order of the cells,
            // not of the clicks, and an unticked material drops out by itself.
            entity.selectedMaterials = [.. entity.materials!.Where(it => it.isSelect).Select(it => it.character)];
            view.UpdateResult();
        }
        else
        {
            (entity.targetCharacter, entity.resultRarity, entity.unitPreview) = (Fenna(), 5, Figure);
            // The target is a new entity for each choice, so its handler has to be attached here
            // before the view shows it. Clicking the target lets go of it.
            entity.targetCharacter.button.onClick = Drop;
            view.UpdateTargetCharacter();
            _isSelectEvolutionCharacter = true;
        }
        // Needed in both cases, since choosing the target also goes through a cell.
        view.UpdateMaterialCellAt(cell.entityIndex);
    }

    private void Drop()
    {
        _isSelectEvolutionCharacter = false;
        view.Reset();
    }
}

public sealed class UICharacterLimitBreakViewTestController
    : CharacterPreview<UICharacterLimitBreakView, UICharacterLimitBreakView.Entity>
{
    /// <summary>
    /// Two ticks and one taken back leave one material. Added to the limit break count of 1 this
    /// makes 2, as the check expects. The fourth tab stands for a count of 4, which is above 1, so
    /// the skill is shown.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Choose two, drop one", "click materials/cell0", "click materials/cell1", "pause 0.5",
            "click materials/cell0"),
        Check("One is left", () => entity is { canLimitBreak: true, resultLimitBreakCount: 2 }),
        Step("Look at the fourth", "click tabContents/cell3", "see skill"),
    ];

    /// <summary>
    /// One sample serves both sides of the comparison: level 1 is the plain skill, and anything
    /// above it is marked as coming from a limit break.
    /// </summary>
    public static XIUILimitBreakSkill.Entity Skill(int level) => new()
    {
        skillName = "Heron's Step", skillDetails = "Three arrows, and a leap back.", skillMp = 18, skillLevel = level,
        skillIcon = "Fenna_1", skillIconType = XIUILimitBreakSkill.SkillIconType.SKILL, isLimitBreakSkill = level > 1,
        isView = true,
    };

    protected override UICharacterLimitBreakView.Entity CreateEntity() => new()
    {
        targetCharacter = Fenna(), unitPreview = Figure, currentLevel = [60, 65], resultLevel = [60, 70],
        limitBreakCount = 1, resultLimitBreakCount = 1, skill = Skill(1), resultSkill = Skill(2),
        materials = Cells<XIUICharacterLimitBreakMaterialCell.Entity>(12, Choose),
        tabContents = CreateTable<XIUILimitBreakCountButton.Entity>(6, (index, tab) =>
            (tab.limitBreakCount, tab.isLimitBreak, tab.button.onClick) = (index + 1, index == 0, () => Show(tab))),
    };

    /// <summary>
    /// A tab puts its own count in place of the one worked out from the materials. The first tab,
    /// with a count of 1, hides the skill; the later ones show it.
    /// </summary>
    private void Show(XIUILimitBreakCountButton.Entity tab)
    {
        (entity.resultLimitBreakCount, entity.skill.isView) = (tab.limitBreakCount, tab.limitBreakCount > 1);
        view.UpdateTabButtonSkill();
    }

    private void Choose(XIUICharacterLimitBreakMaterialCell.Entity cell)
    {
        cell.isSelect = !cell.isSelect;
        // Counted from the ticks after the flip, so the result can't drift: with three ticked, a
        // count of 1 becomes 4, and with none it stays at 1 and the limit break isn't allowed.
        var count = entity.materials!.Count(it => it.isSelect);
        (entity.canLimitBreak, entity.resultLimitBreakCount) = (count > 0, entity.limitBreakCount + count);
        entity.limitBreakButton.isEnoughAmount = !cell.isSelect;
        view.UpdateMaterialCellAt(cell.entityIndex);
        view.UpdateResult();
    }
}

public sealed class UICharacterAwakeningConfirmModalTestController
    : CharacterPreview<UICharacterAwakeningConfirmModal, UICharacterAwakeningConfirmModal.Entity>
{
    /// <summary>
    /// The characters are the same pair that the awakening view shows, rarity and level going from
    /// 5 and 100 to 6 and 101. The two possessionAmount pairs repeat each other and should be
    /// changed together.
    /// </summary>
    protected override UICharacterAwakeningConfirmModal.Entity CreateEntity() => new()
    {
        title = "Awakening", character = Fenna(5, 100), resultCharacter = Fenna(6, 101), requiredAmount = 200_000,
        cell = { thumb = "Item_0024_Awake", possessionAmount = [32, 20] }, possessionAmount = [32, 20],
    };
}

public sealed class UICharacterEvolutionConfirmModalTestController
    : CharacterPreview<UICharacterEvolutionConfirmModal, UICharacterEvolutionConfirmModal.Entity>
{
    protected override UICharacterEvolutionConfirmModal.Entity CreateEntity() => new()
    {
        title = "Evolution", character = Fenna(), resultCharacter = Fenna(5), requiredAmount = 20_000,
        materials = Crowd(4), confirmMessage = "Evolve with these?",
    };
}

public sealed class UICharacterLimitBreakConfirmModalTestController
    : CharacterPreview<UICharacterLimitBreakConfirmModal, UICharacterLimitBreakConfirmModal.Entity>
{
    /// <summary>
    /// Two materials raise the count from 1 to 3, one step for each, as Choose does in the limit
    /// break view.
    /// </summary>
    protected override UICharacterLimitBreakConfirmModal.Entity CreateEntity() => new()
    {
        title = "Limit break", character = Fenna(), resultCharacter = Fenna(), requiredAmount = 20_000,
        materials = Crowd(2), limitBreakCount = 1, resultLimitBreakCount = 3, confirmMessage = "Break the limit?",
    };
}
