/*
 * Previews what the chosen materials would do to a piece and then plays the refinement. OnSet
 * turns the record into bars, notices and button locks. Refine blocks touches and plays a clip; an
 * event of the refine effect's controller starts PlaySteps, which walks through
 * OptionAnimationInfo and ends with the closing clip. The completion handler lifts the block and
 * calls onRefineFinished. Set the entity's refineSuccessType and OptionAnimationInfo before
 * calling Refine; RefineReset sets both itself.
 */
using static VkoUI.UIConstant;
using static VkoUI.UISoundPlayer;
using static VkoUI.XIUIRefineStatusSkillOption;
using static VkoUI.XIUITextExtends;

namespace VkoUI;

/// <summary>
/// The tab that feeds a piece. It shows what the choice would bring, and afterwards plays what it has brought.
/// </summary>
public sealed partial class XIUIBlacksmithEquipmentRefine : XIUIEquipmentPortrait
{
    [Part] public readonly XIUIEquipmentRefineMaterialCellList enhancementMaterialCellList;
    [Part<int>] public readonly XIUIText level, maxLevel, resultLevel, resultMaxLevel, exp, possessionAmount;
    [Part<int>] public readonly XIUITextExtends requiredAmount;
    [Part<CountupGageDataComponent.Entity>] public readonly XIUIGage expGauge;
    [Part] public readonly XIUIButtonExtends resetButton, refineButton, refineResetButton;
    [Part] public readonly XIUIRefineStatusSkillOption mainOption;
    [Part] public readonly XIUIRefineStatusSkillOptionList subOptions;
    [Part] public readonly XIUIEquipmentStatusSetOption setOption;

    [Field] private readonly Image _expBaseGauge;
    [Field] private readonly SceneObject _nextLevel, _refineSubOptionNotice, _touchDisablePanel;
    [Field] private readonly XIUIFrame _successEffect;
    [Field] private readonly BlacksmithEquipmentRefineAnimationController _refineEffect;
    [Field] private readonly UISimpleAnimationController _gaugeNormalEffect;
    /// <summary>
    /// One step takes 0.6 seconds by default: 0.15 after the gauge flashes and 0.45 after the
    /// option changes.
    /// </summary>
    [Field] private readonly float _waitTimeGaugeEffect = 0.15f, _waitTimeOptionEffect = 0.45f;

    /// <summary>The steps that the next <see cref="Refine"/> plays.</summary>
    public OptionSettings[] OptionAnimationInfo { get; set; } = [];

    private bool IsGreat => entity.refineSuccessType == RefineSuccess.GREAT;

    /// <summary>
    /// The start of two clip names: Refine plays it as it is, and PlaySteps adds "End". A new
    /// result type falls to "RefineNormal" unless it gets a case here.
    /// </summary>
    private string Clip => entity.refineSuccessType switch
    {
        RefineSuccess.GREAT => "RefineGreat",
        RefineSuccess.RESET => "RefineReset",
        _ => "RefineNormal",
    };

    public override void OnSet()
    {
        base.OnSet();
        // A choice means at least one cell with an amount above zero; no list means no choice.
        var hasChoice = entity.enhancementMaterialCellList?.Any(cell => cell.consumeAmount > 0) ?? false;
        var isShort = entity.possessionAmount < entity.requiredAmount;
        ExpBars.Show(entity.expGauge, expGauge.image!, _expBaseGauge, entity.initExp, hasChoice);
        // The next level shows only if the choice reaches it: from level 5, enough for 5 keeps it
        // hidden and enough for 6 shows it.
        _nextLevel.ActiveSelf = entity.level < entity.resultLevel;
        // Reads the flag just set, so the notice can't appear without the next level.
        _refineSubOptionNotice.ActiveSelf = _nextLevel.ActiveSelf && entity.isRefineSubOptionNotice;
        requiredAmount.SetColor(isShort ? ColorType.NEGATIVE : ColorType.DEFAULT);
        resetButton.isLock = !hasChoice;
        refineButton.isLock = !hasChoice || isShort;
        // Works opposite to the two locks above: a reset of the piece is open only while no
        // material is chosen, and never at the initial level or for fixed equipment.
        refineResetButton.isLock = hasChoice || entity.isInitialLevel || entity.isFixedEquipment;
        foreach (var cell in enhancementMaterialCellList.list) cell.SetIncModuleLock(entity.isMaxLevel);
    }

    /// <summary>Plays the success that its record names, and then the steps.</summary>
    public void Refine()
    {
        // Stays on until onCompletedAnimation, so no tap can disturb the steps in between.
        _touchDisablePanel.ActiveSelf = true;
        _nextLevel.ActiveSelf = _refineSubOptionNotice.ActiveSelf = false;
        _successEffect.Set((int)entity.refineSuccessType);
        _refineEffect.Play(Clip);
    }

    /// <summary>
    /// Empties the steps, so that PlaySteps, if the clip calls for it, goes straight to
    /// "RefineResetEnd" and replays nothing from an earlier refinement.
    /// </summary>
    public void RefineReset()
    {
        (entity.refineSuccessType, OptionAnimationInfo) = (RefineSuccess.RESET, []);
        Refine();
    }

    protected override void OnFirstSet()
    {
        // The handlers read the entity when they run, not now, so setting them once also serves
        // later records.
        _refineEffect.onRefreshView = () => StartRoutine(PlaySteps());
        _refineEffect.onRefreshRefineResetView = () => entity.onRefineReset?.Invoke();
        // A reset shares the sound of a great success, as only NORMAL has its own.
        _refineEffect.onPlayAnimationSe = () => Play(entity.refineSuccessType == RefineSuccess.NORMAL
            ? SEList.EQUIPMENT_UPGRADE_SUCCESS01
            : SEList.EQUIPMENT_UPGRADE_SUCCESS02);
        _refineEffect.onCompletedAnimation = () =>
        {
            _touchDisablePanel.ActiveSelf = false;
            entity.onRefineFinished?.Invoke();
        };
    }

    /// <summary>
    /// Runs as a routine so that the steps play one after another. With no steps it plays the end
    /// clip without waiting.
    /// </summary>
    private IEnumerator<Yield> PlaySteps()
    {
        foreach (var step in OptionAnimationInfo)
        {
            level.Set(step.changeLevel);
            _gaugeNormalEffect.Play();
            yield return Yield.Seconds(_waitTimeGaugeEffect);
            // The index counts within the sub options' list, so it must name a line that exists
            // there.
            var line = step.mainOptionEnhanceFlag ? mainOption : subOptions.list.ElementAt(step.subOptionIndex);
            line.Refine(step.resultType, step.line, IsGreat);
            yield return Yield.Seconds(_waitTimeOptionEffect);
        }
        _refineEffect.Play($"{Clip}End");
    }

    /// <summary>One option opens or grows, at one level, and then reads as <c>line</c>.</summary>
    public sealed record OptionSettings(
        int changeLevel, RefineResultType resultType, XIUIRefineStatusSkillOption.Entity line, int subOptionIndex = -1)
    {
        /// <summary>
        /// An index left at its default of -1 means the main option.
        /// </summary>
        public bool mainOptionEnhanceFlag => subOptionIndex < 0;
    }

    public new partial class Entity
    {
        public RefineSuccess refineSuccessType;
        public int initExp;

        /// <summary>Whether the choice reaches the cap.</summary>
        public bool isMaxLevel;

        /// <summary>Whether options that are open would grow.</summary>
        public bool isRefineSubOptionNotice;
        public bool isInitialLevel, isFixedEquipment;
        public Action? onRefineFinished, onRefineReset;
    }
}

/// <summary>
/// Passes clip events on to the view. A handler that isn't set is skipped.
/// </summary>
public sealed class BlacksmithEquipmentRefineAnimationController : UISimpleAnimationController
{
    public Action? onRefreshView { get; set; }
    public Action? onRefreshRefineResetView { get; set; }

    // For the events of its clips.
    public void OnRefreshView() => onRefreshView?.Invoke();
    public void OnRefreshRefineResetView() => onRefreshRefineResetView?.Invoke();
}
