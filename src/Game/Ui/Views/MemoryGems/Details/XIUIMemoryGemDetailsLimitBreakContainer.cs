/*
 * Shows what the ticked materials would make of a gem, and locks the button when the limit break
 * can't be done. A new record fills the base sheet, the empty message and the heading, and then
 * the result. After a tick, the caller changes the record and calls the methods for that cell and
 * for the result, which leave the rest as it is.
 */
namespace VkoUI;

/// <summary>The tab on which other gems are spent on this one. Its skills are shown as they would become.</summary>
public sealed partial class XIUIMemoryGemDetailsLimitBreakContainer : XIUIMemoryGemSheet
{
    [Part<int[]>] public readonly XIUITextExtends resultLevel;
    [Part<int>] public readonly XIUIText resultLimitBreakCount;
    [Part] public readonly XIUIMemoryGemLimitBreakMaterialCellVirtualScrollView materials;
    [Part] public readonly XIUIConsumeButton limitBreakButton;
    [Part] public readonly XIUICampaing campaign;

    [Field] private readonly XIUIImageChanger _resultLimitBreakIcon;
    [Field] private readonly UIElementalMagicLevel _resultElementalMagicLevel;
    [Field] private readonly SceneObject _resultDetails, _heading;
    [Field] private readonly Localize _emptyMessage;
    [Field] private readonly Color _defaultColor = Color.White, _limitBreakMaxColor = Color.White;

    // The record's flag is that of the result.
    protected override bool IsComplete => entity.isMaxLimitBreakCount && !HasChoice;

    private bool HasChoice => entity.materials?.Any(cell => cell.isSelect) ?? false;

    public void UpdateMaterialCellAt(int entityIndex) =>
        materials.ShownAt(entityIndex)?.Set(entity.materials![entityIndex]);

    /// <summary>
    /// Reads everything from the record and computes no levels, so the record must hold the new
    /// result before this is called.
    /// </summary>
    public void UpdateResult()
    {
        var count = entity.resultLimitBreakCount;
        _resultDetails.ActiveSelf = HasChoice;
        resultLevel.Set(entity.resultLevel);
        LimitBreakMark.Show(_resultLimitBreakIcon, resultLimitBreakCount, count, entity.isMaxLimitBreakCount);
        _resultElementalMagicLevel.Show(
            entity.resultElementAttackLevel, entity.elementAttackMaxLevel, count, entity.isResultSplitMode);
        skillDescription.Set(entity.skillDescription);
        // The same label shows the present skills and the coming ones; only the colour tells them
        // apart.
        skillDescription.Label!.Color = HasChoice ? _limitBreakMaxColor : _defaultColor;
        limitBreakButton.Set(entity.limitBreakButton);
        limitBreakButton.isLock = !entity.canLimitBreak || !entity.limitBreakButton.isEnoughAmount;
    }

    public override void OnSet()
    {
        base.OnSet();
        _emptyMessage.Object.ActiveSelf = entity.materials is null or [];
        _heading.ActiveSelf = !IsComplete;
        // The term is set even while the message is hidden, which it is whenever the list has a
        // cell.
        _emptyMessage.SetTerm(IsComplete ? "Growth.Gem.AllBroken" : "Growth.Gem.NoMaterial");
        campaign.SetActive(!string.IsNullOrEmpty(entity.campaign.message));
        UpdateResult();
    }

    public new partial class Entity
    {
        public int resultElementAttackLevel = 1;
        public bool isResultSplitMode, canLimitBreak;
    }
}
