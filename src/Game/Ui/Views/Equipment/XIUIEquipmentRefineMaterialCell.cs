/*
 * Lets the player choose how many of an item to use, by steps, slider or maximum.
 * OnUpdateConsumeAmount brings the number, slider and buttons in line with entity.consumeAmount,
 * so the entity must be changed before it is called. A lock from outside stops increases only.
 */
namespace VkoUI;

/// <summary>An item that gems or equipment are fed, and how many of it. The screen holds the rules.</summary>
public sealed partial class XIUIEquipmentRefineMaterialCell : XIUICustomBase
{
    [Part] public readonly XIUIText name;
    [Part] public readonly XIUILoadAssetImage thumb;
    [Part] public readonly XIUIStepperButton decTriangleButton, incTriangleButton;
    [Part] public readonly XIUISlider slider;
    [Part] public readonly XIUIButtonExtends maxButton;
    [Part<int>] public readonly XIUIText possessionAmount, consumeAmount;

    /// <summary>
    /// Remembered so that a refresh after each change of amount does not free the buttons again.
    /// </summary>
    private bool _isLockedIncrementModule;

    public override void OnSet() => OnUpdateConsumeAmount();

    public void OnUpdateConsumeAmount()
    {
        consumeAmount.Set(entity.consumeAmount);
        slider.UpdateValue();
        SetIncModuleLock(_isLockedIncrementModule);
        // Independent of the lock; at 0 there is nothing to take back.
        decTriangleButton.SetEnabled(entity.consumeAmount > 0);
    }

    [Spare] public void SetEnabledAmountButtons(bool isEnabled)
    {
        SetIncModuleLock(!isEnabled);
        decTriangleButton.SetEnabled(isEnabled && entity.consumeAmount > 0);
    }

    /// <summary>What has been chosen can still be taken back.</summary>
    public void SetIncModuleLock(bool isLocked)
    {
        _isLockedIncrementModule = isLocked;
        slider.SetArrowedRightSlide(!isLocked);
        // Needs both no lock and something left. With 10 owned and 10 chosen it is off even when
        // unlocked; with 4 chosen it is on.
        incTriangleButton.SetEnabled(!isLocked && entity.consumeAmount < entity.possessionAmount);
        maxButton.SetEnabled(!isLocked && entity.consumeAmount < entity.possessionAmount);
    }

    public partial class Entity
    {
        public long masterItemId;
    }
}

public sealed class XIUIEquipmentRefineMaterialCellList
    : XIUIDataListBase<XIUIEquipmentRefineMaterialCell, XIUIEquipmentRefineMaterialCell.Entity>;
