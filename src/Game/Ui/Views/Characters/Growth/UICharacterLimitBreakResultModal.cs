/*
 * Shows the outcome of a limit break. OnSet draws the marks for the count before and after through
 * LimitBreakMark, and once the opening animation ends the entity's callback is told. A status line
 * decides its own colour and whether its bonus is visible, from the addition in its record alone.
 */
namespace VkoUI;

/// <summary>The new level cap, the statuses that can be reached with it, and the skills that have grown.</summary>
public sealed partial class UICharacterLimitBreakResultModal : UIGrowthResultModal
{
    [Part] public readonly XIUILoadSceneObjectRender unitPreview;
    [Part<int>] public readonly XIUITextExtends currentLevel, resultLevel;
    [Part<int>] public readonly XIUIText limitBreakCount, resultLimitBreakCount;

    [Part] public readonly XIUICharacterLimitBreakResultStatusParameter
        hp, mp, physicalAttack, physicalDefence, magicAttack, magicDefence, luck;

    [Part] public readonly XIUICharacterLimitBreakResultSkillCellVirtualScrollView skillList;

    [Field] public readonly XIUIImageChanger limitBreakIcon, resultLimitBreakIcon;

    protected override string? RisingCue => null;
    protected override string BurstCue => "JINGLE_SYSTEM03";

    public override void OnSet()
    {
        // A count from before a break cannot be the last one, so isMax is fixed to false and the
        // icon can only take picture 0 or 1.
        LimitBreakMark.Show(limitBreakIcon, limitBreakCount, entity.limitBreakCount, isMax: false);
        LimitBreakMark.Show(
            resultLimitBreakIcon, resultLimitBreakCount, entity.resultLimitBreakCount,
            entity.isMaxResultLimitBreakCount);
    }

    public override void InAnimationFinish()
    {
        // The base handles the end of the animation first, so the callback finds that work done.
        base.InAnimationFinish();
        entity.onCompletedEffectAnimation?.Invoke();
    }

    public new partial class Entity
    {
        public bool isMaxResultLimitBreakCount;
        public Action? onCompletedEffectAnimation;
    }
}

public sealed partial class XIUICharacterLimitBreakResultStatusParameter : XIUICustomBase
{
    [Part<int>] public readonly XIUIText value, addition;

    [Field] private readonly Color _defaultColor = Color.White, _limitBreakColor = Color.White;

    public override void OnSet()
    {
        // An addition of 5 gives the limit break colour and shows the bonus; 0 or less gives the
        // default colour and hides it. Both are set each time, so a line that gets a new record
        // keeps nothing of the former one.
        value.Label!.Color = entity.addition > 0 ? _limitBreakColor : _defaultColor;
        addition.SetActive(entity.addition > 0);
    }
}

public sealed partial class XIUICharacterLimitBreakResultSkillCell : XIUICustomBase
{
    [Part] public readonly XIUIText skillTitle;
    [Part] public readonly XIUILimitBreakSkill limitBreakSkill;
}

public sealed class XIUICharacterLimitBreakResultSkillCellVirtualScrollView
    : XIUIVirtualScrollView<XIUICharacterLimitBreakResultSkillCell.Entity, XIUICharacterLimitBreakResultSkillCell>;
