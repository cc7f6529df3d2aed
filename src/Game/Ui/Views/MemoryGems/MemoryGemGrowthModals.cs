/*
 * Shows the modals around a gem's growth: the question before a limit break, and the results of a
 * limit break, of a better skill and of a refinement. Each fills its view from a record that
 * already holds the values before and after, so nothing is spent or computed here. The result
 * modals also name the sound cues for their base and report through the record when the opening
 * animation has finished.
 */
namespace VkoUI;

public sealed class XIUIMemoryGemThumbnailList : XIUIDataListBase<XIUIMemoryGemThumbnail,
    XIUIMemoryGemThumbnail.Entity>;

public sealed partial class UIMemoryGemLimitBreakConfirmModal : UIModalBase
{
    [Part] public readonly XIUIMemoryGemThumbnail memoryGem, resultMemoryGem;
    [Part<int>] public readonly XIUIText limitBreakCount, resultLimitBreakCount;
    [Part] public readonly XIUIMemoryGemThumbnailList materials;
    [Part<int>] public readonly XIUITextExtends requiredAmount;
    [Part] public readonly XIUIButtonExtends cancelButton, limitBreakButton;

    [Field] private readonly XIUIImageChanger _limitBreakIcon, _resultLimitBreakIcon;
    [Field] private readonly SceneObject _confirmMessage, _limitBreakDoneConfirmMessage;

    public override void OnSet()
    {
        // The gem still has a limit break to come, so its present mark is never drawn as the
        // maximum. Only the result's mark can be, by the record's flag.
        LimitBreakMark.Show(_limitBreakIcon, limitBreakCount, entity.limitBreakCount, isMax: false);
        LimitBreakMark.Show(
            _resultLimitBreakIcon, resultLimitBreakCount, entity.resultLimitBreakCount,
            entity.isMaxResultLimitBreakCount);
        // One of the two messages is active at a time: this one when a material that was itself
        // grown would be used up, the plain question otherwise.
        _limitBreakDoneConfirmMessage.ActiveSelf = entity.usesGrownMaterial;
        _confirmMessage.ActiveSelf = !_limitBreakDoneConfirmMessage.ActiveSelf;
    }

    public partial class Entity
    {
        public bool isMaxResultLimitBreakCount, usesGrownMaterial;
    }
}

/// <summary>What a limit break has brought a gem. Its effect is the clip "In".</summary>
public abstract partial class UIMemoryGemBreakModal : UIGrowthResultModal
{
    /// <summary>
    /// Without a name here, only the burst has a cue.
    /// </summary>
    protected override string? RisingCue => null;
    protected override string BurstCue => "JINGLE_SYSTEM07";

    public override void In()
    {
        base.In();
        // Added after the base has started the opening. The record is looked up when the animation
        // ends, so its action may still be set or replaced until then, and null means nobody is
        // told.
        AddInAnimationFinishCallBack(() => entity.onCompletedEffectAnimation?.Invoke());
    }

    public new partial class Entity
    {
        public Action? onCompletedEffectAnimation;
    }
}

public sealed partial class UIMemoryGemLimitBreakResultModal : UIMemoryGemBreakModal
{
    [Part] public readonly XIUILoadAssetImage memoryGemCard;
    [Part] public readonly XIUIImageChanger cardRarityFrame;
    [Part<int[]>] public readonly XIUIText level, resultLevel;
    [Part<int>] public readonly XIUIText limitBreakCount, resultLimitBreakCount;

    [Field] private readonly XIUIImageChanger _limitBreakIcon, _resultLimitBreakIcon;
    [Field] private readonly UIElementalMagicLevel _elementAttackLevel, _resultElementAttackLevel;

    public override void OnSet()
    {
        var (before, after) = (entity.limitBreakCount, entity.resultLimitBreakCount);
        LimitBreakMark.Show(_limitBreakIcon, limitBreakCount, before, isMax: false);
        LimitBreakMark.Show(_resultLimitBreakIcon, resultLimitBreakCount, after, entity.isMaxResultLimitBreakCount);
        _elementAttackLevel.Show(entity.elementAttackLevel, entity.elementAttackMaxLevel, before);
        // Both sides share one maximum level, but each takes its own limit break count.
        _resultElementAttackLevel.Show(entity.resultElementAttackLevel, entity.elementAttackMaxLevel, after);
    }

    public new partial class Entity
    {
        public int elementAttackLevel = 1, resultElementAttackLevel = 1, elementAttackMaxLevel = 1;
        public bool isMaxResultLimitBreakCount;
    }
}

/// <summary>One skill that a limit break has replaced by a better one.</summary>
public sealed partial class UIMemoryGemLimitBreakPerfectConvexModal : UIMemoryGemBreakModal
{
    [Part] public readonly XIUIText skillLevelName, resultSkillLevelName;
}

public sealed partial class UIMemoryGemRefineResultModal : UIGrowthResultModal
{
    [Part] public readonly XIUILoadAssetImage memoryGemCard;
    [Part] public readonly XIUIImageChanger cardRarityFrame;
    [Part<int[]>] public readonly XIUIText level, resultLevel;
    [Part] public readonly XIUIMaskGage expGauge;
    [Part<int>] public readonly XIUIText exp, limitBreakCount;
    [Part] public readonly XIUIMemoryGemRefineParameter
        hp, mp, physicalAttack, physicalDefence, magicAttack, magicDefence, luck;

    [Field] private readonly XIUIImageChanger _limitBreakIcon;
    [Field] private readonly UIElementalMagicLevel _elementMagicLevel;
    [Field] private readonly XIUIFrame _successTitle;

    /// <summary>Covers as much of the gauge as was full before, where the gem has gained no level.</summary>
    [Field] private readonly RectTransform _currentExpMask;

    protected override string? RisingCue => null;

    /// <summary>
    /// Any success other than the normal one gets the second cue, so a value added to the
    /// enumeration would too.
    /// </summary>
    protected override string BurstCue => entity.success == UIConstant.RefineSuccess.NORMAL
        ? "MEMORYGEM_UPGRADE_SUCCESS01"
        : "MEMORYGEM_UPGRADE_SUCCESS02";

    public override void In()
    {
        base.In();
        // As with the limit break, the action is read from the record only when the animation has
        // finished.
        AddInAnimationFinishCallBack(() => entity.onCompeltedEffectAnimation?.Invoke());
    }

    public override void OnSet()
    {
        _successTitle.Set(entity.success);
        LimitBreakMark.Show(_limitBreakIcon, limitBreakCount, entity.limitBreakCount, entity.isMaxLimitBreakCount);
        _elementMagicLevel.Show(entity.elementAttackLevel, entity.elementAttackMaxLevel, entity.limitBreakCount);
        ShowExpBefore();
        // The pattern needs exactly two numbers, the level and its cap. [60, 60] fills the gauge
        // whole, as there is no next level to count towards; [59, 60], null or another length
        // leaves the gauge as its own record set it.
        if (entity.resultLevel is [var now, var cap] && now >= cap) expGauge.SetMask(1);
    }

    private void ShowExpBefore()
    {
        // The old part is comparable with the new gauge only within one level. From level 12 to 13
        // the mask is hidden, as the gauge then counts from the beginning of 13. Two missing lists
        // count as equal, but a list that is there must have a first number.
        _currentExpMask.Object.ActiveSelf = entity.level?[0] == entity.resultLevel?[0];
        // The divisor is at least 1, so a gauge with a maximum of 0 doesn't divide by zero. It is
        // also a float, which keeps the fraction: 30 of 120 gives 0.25. The clamp holds the mask
        // within the gauge.
        var part = Math.Clamp(entity.currentExp / MathF.Max(1, entity.expGauge.max), 0, 1);
        // Only the horizontal anchor moves; the vertical one keeps its value.
        _currentExpMask.AnchorMax = _currentExpMask.AnchorMax with { X = part };
    }

    public new partial class Entity
    {
        public UIConstant.RefineSuccess success;
        public int elementAttackLevel = 1, elementAttackMaxLevel = 1;

        /// <summary>What the gem had before, counted from the beginning of its level.</summary>
        public int currentExp;

        public bool isMaxLimitBreakCount;
        public Action? onCompeltedEffectAnimation;
    }
}
