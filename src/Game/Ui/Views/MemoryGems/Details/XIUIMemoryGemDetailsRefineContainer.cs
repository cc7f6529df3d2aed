using static VkoUI.XIUITextExtends;

namespace VkoUI;

/// <summary>
/// The tab that feeds a gem, and shows the level, the statuses and the price that the choice would bring.
/// </summary>
public sealed partial class XIUIMemoryGemDetailsRefineContainer : XIUIMemoryGemSheet
{
    [Part] public readonly XIUIMemoryGemThumbnail memoryGem;
    [Part<int>] public readonly XIUITextExtends resultLevel;
    [Part<int>] public readonly XIUIText resultLevelMax, exp;

    /// <summary>It runs to the total that is chosen; its list has the total at which each level begins.</summary>
    [Part<CountupGageDataComponent.Entity>] public readonly XIUIGage expGauge;
    [Part] public readonly XIUIMemoryGemRefineParameter
        hp, mp, physicalAttack, physicalDefence, magicAttack, magicDefence, luck;
    [Part] public readonly XIUIEquipmentRefineMaterialCellList memoryGemMaterialCellList;
    [Part] public readonly XIUIButtonExtends resetButton;
    [Part] public readonly XIUIConsumeButton refineButton;
    [Part] public readonly XIUICampaing campaign;
    [Part] public readonly XIUIText bonusParameterMessage;

    /// <summary>What it has already, over what is chosen, as long as both are of one level.</summary>
    [Field] private readonly Image _expBaseGauge;

    /// <summary>Shows what its record's choice would bring.</summary>
    public void UpdateExpGauge()
    {
        var hasChoice = entity.memoryGemMaterialCellList?.Any(cell => cell.consumeAmount > 0) ?? false;
        ExpBars.Show(entity.expGauge, expGauge.image!, _expBaseGauge, entity.initExp, hasChoice);
        resultLevel.SetColor(
            entity.level is [var now, ..] && entity.resultLevel > now ? ColorType.POSITIVE : ColorType.DEFAULT);
        resetButton.isLock = !hasChoice;
        refineButton.isLock = !hasChoice || entity.isNoPossessionAmount;
        bonusParameterMessage.SetActive(!string.IsNullOrEmpty(entity.bonusParameterMessage));
        SetRefineEnabledByMaxLevel();
    }

    public void SetRefineEnabledByMaxLevel()
    {
        foreach (var cell in memoryGemMaterialCellList.Object.GetBelow<XIUIEquipmentRefineMaterialCell>()
            .Where(cell => cell.HasEntity))
            cell.SetIncModuleLock(entity.resultLevel >= entity.resultLevelMax);
    }

    public void Refine()
    {
        UpdateExpGauge();
        entity.onRefineFinished?.Invoke();
    }

    public override void OnSet()
    {
        base.OnSet();
        campaign.SetActive(!string.IsNullOrEmpty(entity.campaign.message));
        UpdateExpGauge();
    }

    public new partial class Entity
    {
        public int initExp;
        public bool isNoPossessionAmount;
        public Action? onRefineFinished;
    }
}

/// <summary>A status, and what it becomes where that is more.</summary>
public sealed partial class XIUIMemoryGemRefineParameter : XIUICustomBase
{
    [Part<int>] public readonly XIUIText value;
    [Part<int>] public readonly XIUITextExtends afterValue;

    [Field] private readonly SceneObject _arrow;

    public override void OnSet() => afterValue.SetActive(_arrow.ActiveSelf = entity.value < entity.afterValue);
}
