namespace VkoUI;

/// <summary>The tab that feeds a character books, and shows the level that they would bring.</summary>
public sealed partial class XIUICharacterDetailsRefine : XIUICustomBase
{
    /// <summary>It runs to the total that is chosen; its list has the total at which each level begins.</summary>
    [Part<CountupGageDataComponent.Entity>] public readonly XIUIGage expGauge;
    [Part<int>] public readonly XIUIText exp;
    [Part] public readonly XIUIRefineMaterialCellVirtualScrollView materials;
    [Part] public readonly XIUIButtonExtends refineButton;
    [Part] public readonly XIUIText campaign;
    [Part] public readonly XIUIButtonExtends resetButton;

    [Field] private readonly TextLabel _levelLabel;

    /// <summary>The level that it has, beside the one that it would reach.</summary>
    [Field] private readonly XIUIText _levelBefore;

    /// <summary>What it has already, over what is chosen, as long as both are of one level.</summary>
    [Field] private readonly Image _expBaseGauge;

    public bool IsMaxLevel() => entity.resultLevel >= entity.maxLevel;

    public void UpdateMaterialAmountAt(int entityIndex) => materials.ShownAt(entityIndex)?.UpdateAmount();

    public void SetRefineEnabledByMaxLevel()
    {
        foreach (var cell in materials.Shown()) cell.SetIncModuleLock(IsMaxLevel());
    }

    /// <summary>Shows what its record's choice would bring.</summary>
    public void UpdateExpGauge()
    {
        var hasChoice = entity.materials?.Any(cell => cell.consumeAmount > 0) ?? false;
        ExpBars.Show(entity.expGauge, expGauge.image!, _expBaseGauge, entity.initExp, hasChoice);
        _levelLabel.Text = Wording.Format(
            UIDesignConstant.StyleFormat.LEVEL, entity.resultLevel, entity.maxLevel);
        _levelBefore.Set(entity.level);
        _levelBefore.SetActive(entity.resultLevel > entity.level);
        exp.Set(entity.exp);
        refineButton.isLock = resetButton.isLock = !hasChoice;
        SetRefineEnabledByMaxLevel();
    }

    /// <summary>After the choice in its record was dropped.</summary>
    public void Reset()
    {
        materials.Refresh();
        UpdateExpGauge();
    }

    /// <summary>Shows the character after a level-up.</summary>
    [Spare] public void SetContinue(Entity next)
    {
        Set(next);
        next.onRefineFnished?.Invoke();
    }

    public override void OnSet()
    {
        campaign.SetActive(!string.IsNullOrEmpty(entity.campaign));
        UpdateExpGauge();
    }

    protected override void OnFirstSet() => materials.onUpdate += (cell, _) => cell.item.SetIncModuleLock(IsMaxLevel());

    public partial class Entity
    {
        public int level, maxLevel, resultLevel, initExp;
        public bool isMaxLevel, isMaxLimitBreakCount, isAwakening;
        public Action? onRefineFnished;
    }
}
