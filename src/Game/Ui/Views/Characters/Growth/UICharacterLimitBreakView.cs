/*
 * Previews what the chosen materials would add to a character's limit breaks. OnSet goes through
 * UpdateTargetCharacter, which shows the present count, while UpdateResult shows the count that
 * the ticked materials reach; both end in Show, which sets the skill panel, the tabs and the
 * button. The methods only read the entity, so its fields must be up to date before one of them is
 * called.
 */
namespace VkoUI;

/// <summary>The six limit breaks of a character with what each brings, and the materials for them.</summary>
public sealed partial class UICharacterLimitBreakView : UIClassBase
{
    private const string SKILL_OPTION_TAG = "<color=#ffe400>{0}</color>";

    [Part] public readonly XIUILimitBreakCountButtonList tabContents;
    [Part] public readonly XIUILimitBreakSkill skill, resultSkill;
    [Part] public readonly XIUICharacterThumbnail targetCharacter;
    [Part<int[]>] public readonly XIUITextExtends currentLevel, resultLevel;
    [Part<int>] public readonly XIUIText limitBreakCount, resultLimitBreakCount;
    [Part] public readonly XIUICharacterLimitBreakMaterialCellVirtualScrollView materials;
    [Part] public readonly XIUIConsumeButton limitBreakButton;

    /// <summary>The target as a figure.</summary>
    [Part] public readonly XIUILoadSceneObjectRender unitPreview;

    [Field] public readonly XIUIText skillOption;
    [Field] public readonly XIUIImageChanger limitBreakIcon, resultlimitBreakIcon;
    [Field] private readonly SceneObject _skillDetailsContents, _skillDetailsMessage, _resultDetails, _emptyMessage;

    public override void OnSet()
    {
        UpdateTargetCharacter();
        _emptyMessage.ActiveSelf = entity.materials is null or [];
    }

    /// <summary>Shows it with nothing chosen, and with its last limit break.</summary>
    public void UpdateTargetCharacter()
    {
        targetCharacter.Set(entity.targetCharacter);
        currentLevel.Set(entity.currentLevel);
        LimitBreakMark.Show(
            limitBreakIcon, limitBreakCount, entity.limitBreakCount, entity.targetCharacter.isMaxLimitBreakCount);
        // Passing false hides the result and frees the tabs, whatever ticks the material records
        // hold at this moment.
        Show(entity.limitBreakCount, hasChoice: false);
    }

    /// <summary>
    /// Redraws one cell from its record, and does nothing if ShownAt finds no cell for the index.
    /// UpdateMaterials is for a list that has itself been replaced.
    /// </summary>
    public void UpdateMaterialCellAt(int entityIndex) =>
        materials.ShownAt(entityIndex)?.Set(entity.materials![entityIndex]);

    public void UpdateMaterials()
    {
        materials.Rebuild(entity.materials);
        _emptyMessage.ActiveSelf = entity.materials is null or [];
    }

    /// <summary>Shows the skill before and after, as they stand in the record.</summary>
    public void UpdateTabButtonSkill()
    {
        (_skillDetailsContents.ActiveSelf, _skillDetailsMessage.ActiveSelf) = (true, false);
        SetSkillOption();
        skill.Set(entity.skill);
        resultSkill.Set(entity.resultSkill);
    }

    /// <summary>
    /// Only the option is wrapped in the colour tag; the title and the two spaces before it keep
    /// the label's own colour.
    /// </summary>
    public void SetSkillOption() => skillOption.Set(
        $"{entity.skillOptionTitle}  "
            + Wording.Format(SKILL_OPTION_TAG, entity.skillOption));

    /// <summary>Shows what the ticked materials would bring.</summary>
    public void UpdateResult()
    {
        resultLevel.Set(entity.resultLevel);
        LimitBreakMark.Show(
            resultlimitBreakIcon, resultLimitBreakCount, entity.resultLimitBreakCount, entity.isMaxLimitBreakCount);
        // The comparison with true turns a missing list into "nothing ticked", just like an empty
        // one.
        Show(entity.resultLimitBreakCount, hasChoice: entity.materials?.Any(cell => cell.isSelect) == true);
    }

    /// <summary>While materials are ticked the tabs rest, and those that they would reach shine.</summary>
    public void SetTabButton(bool isSelected)
    {
        foreach (var (index, tab) in tabContents.list.Index())
        {
            tab.uiButton.IsEnabled = !isSelected;
            // Tab indexes start at 0 and counts at 1, so the lower bound is included and the upper
            // is not: going from 2 to 4 lights indexes 2 and 3, the third and fourth breaks.
            tab.SetHighlight(isSelected && index >= entity.limitBreakCount && index < entity.resultLimitBreakCount);
        }
    }

    protected override void OnFirstSet()
    {
        // Index 0 stands for the first break, hence the 1 that is added. Tabs that are not yet in
        // the list when this runs get no handler. The click moves the selection only; the skill is
        // redrawn by UpdateTabButtonSkill.
        foreach (var (index, tab) in tabContents.list.Index()) tab.uiButton.onClick += () => SelectTab(index + 1);
    }

    private void Show(int count, bool hasChoice)
    {
        // Without any limit break there is no skill to compare, so the message takes the place of
        // the contents.
        if (count > 0) UpdateTabButtonSkill();
        else (_skillDetailsContents.ActiveSelf, _skillDetailsMessage.ActiveSelf) = (false, true);
        _resultDetails.ActiveSelf = hasChoice;
        SetTabButton(hasChoice);
        SelectTab(count);
        limitBreakButton.Set(entity.limitBreakButton);
        // The lock follows canLimitBreak alone, not the ticks, so the entity must take both into
        // account.
        limitBreakButton.isLock = !entity.canLimitBreak;
    }

    private void SelectTab(int count)
    {
        // Compares the count in each tab's record, not its position. A count that no tab carries
        // clears the selection.
        foreach (var tab in tabContents.list) tab.uiButton.IsSelected = tab.entity.limitBreakCount == count;
    }

    public partial class Entity
    {
        /// <summary>Whether the ticked materials reach the last limit break.</summary>
        public bool isMaxLimitBreakCount;
        public bool canLimitBreak;
        public string? skillOptionTitle, skillOption;
    }
}

public sealed partial class XIUICharacterLimitBreakMaterialCell : XIUICharacterSelectableCell;

public sealed class XIUICharacterLimitBreakMaterialCellVirtualScrollView
    : XIUIVirtualScrollView<XIUICharacterSelectableCell.Entity, XIUICharacterLimitBreakMaterialCell>;
