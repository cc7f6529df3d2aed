namespace VkoUI;

/// <summary>A tab of a gem's details.</summary>
public abstract class XIUIMemoryGemPage : XIUICustomBase
{
    [Field] private readonly MemoryGemDetailsAnimationController _animationController = null!;

    public void PlaySlideInAnimation(Action? onCompleted) => _animationController.SlideIn(onCompleted);
    public void PlaySlideOutAnimation(Action? onCompleted) => _animationController.SlideOut(onCompleted);
    public void ResetPosition() => _animationController.ResetPosition();
    public void CancelTween() => _animationController.CancelTween();
}

/// <summary>
/// A tab with the gem's card, level and skills on its left. Its document goes on from parts/MemoryGems/Page.
/// </summary>
public abstract partial class XIUIMemoryGemSheet : XIUIMemoryGemPage
{
    [Part] public readonly XIUIText memoryGemName, skillDescription;
    [Part] public readonly XIUILoadAssetImage memoryGemCard;
    [Part] public readonly XIUIImageChanger memoryGemCardRarityFrame;
    [Part<int[]>] public readonly XIUIText level;
    [Part<int>] public readonly XIUIText limitBreakCount;

    [Field] private readonly XIUIImageChanger _limitBreakIcon;
    [Field] private readonly UIElementalMagicLevel _elementalMagicLevel;

    /// <summary>Whether the gem has all its limit breaks as it is now.</summary>
    protected virtual bool IsComplete => entity.isMaxLimitBreakCount;

    public override void OnSet()
    {
        LimitBreakMark.Show(_limitBreakIcon, limitBreakCount, entity.limitBreakCount, IsComplete);
        _elementalMagicLevel.Show(
            entity.elementAttackLevel, entity.elementAttackMaxLevel, entity.limitBreakCount, entity.isSplitMode);
    }

    public partial class Entity
    {
        public int elementAttackLevel = 1, elementAttackMaxLevel = 1;
        public bool isSplitMode, isMaxLevel, isMaxLimitBreakCount;
    }
}
