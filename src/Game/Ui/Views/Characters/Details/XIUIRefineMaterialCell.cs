/*
 * The common stepper cell for choosing an amount of an item, with the variant for refining
 * materials. A subclass says through CanLower and CanRaise what its entity allows, and the screen
 * adds a lock of its own on raising. After the amount in the entity changes, UpdateAmount redraws
 * the slider and weighs both again.
 */
namespace VkoUI;

/// <summary>An item, and the controls that choose how many of it. The screen holds the rules.</summary>
public abstract partial class XIUIItemStepperCell : XIUICustomBase
{
    [Part] public readonly XIUIButtonExtends materialButton;
    [Part] public readonly XIUILoadAssetImage thumb;
    [Part] public readonly XIUIStepperButton decButton;
    [Part] public readonly XIUISlider slider;
    [Part] public readonly XIUIStepperButton incButton;
    [Part] public readonly XIUIButtonExtends maxButton;
    [Part<int>] public readonly XIUIText possessionAmount;
    [Part] public readonly XIUIText name;

    /// <summary>
    /// Remembered so that UpdateAmount can apply the screen's lock again after each change.
    /// </summary>
    private bool _isLockedIncrementModule;

    protected abstract bool CanLower { get; }
    protected abstract bool CanRaise { get; }

    public override void OnSet() => UpdateAmount();

    /// <summary>After a change of the amount in its record.</summary>
    public virtual void UpdateAmount()
    {
        slider.UpdateValue();
        decButton.SetEnabled(CanLower);
        SetIncModuleLock(_isLockedIncrementModule);
    }

    /// <summary>
    /// Passing true also clears the remembered lock on raising, and passing false sets it.
    /// </summary>
    [Spare] public void SetEnabledAmountButtons(bool isEnabled)
    {
        decButton.SetEnabled(isEnabled && CanLower);
        SetIncModuleLock(!isEnabled);
    }

    /// <summary>What has been chosen can still be taken back.</summary>
    public void SetIncModuleLock(bool isLocked)
    {
        // The lock is stored first and then joined with CanRaise. Locked at 3 of 5, the plus and
        // max buttons go off while the minus button is left alone.
        var takesMore = !(_isLockedIncrementModule = isLocked) && CanRaise;
        incButton.SetEnabled(takesMore);
        maxButton.SetEnabled(takesMore);
        // The slider follows only the lock, not CanRaise.
        slider.SetArrowedRightSlide(!isLocked);
    }

    public partial class Entity
    {
        public long masterItemId;
        public int entityIndex;
    }
}

public sealed partial class XIUIRefineMaterialCell : XIUIItemStepperCell
{
    [Part<int>] public readonly XIUIText consumeAmount;

    protected override bool CanLower => entity.consumeAmount > 0;
    /// <summary>
    /// With 5 owned, 4 chosen can still rise and 5 cannot; with none owned it is false from the
    /// start.
    /// </summary>
    protected override bool CanRaise => entity.consumeAmount < entity.possessionAmount;

    public override void UpdateAmount()
    {
        // The subclass writes its own text, then leaves slider and buttons to the base.
        consumeAmount.Set(entity.consumeAmount);
        base.UpdateAmount();
    }

    public new partial class Entity;
}

public sealed class XIUIRefineMaterialCellVirtualScrollView
    : XIUIVirtualScrollView<XIUIRefineMaterialCell.Entity, XIUIRefineMaterialCell>;
