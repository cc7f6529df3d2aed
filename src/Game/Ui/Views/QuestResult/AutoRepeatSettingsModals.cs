namespace VkoUI;

/// <summary>
/// How often a quest is to be repeated, and what ends that. The screen sets it anew after every change.
/// </summary>
public sealed partial class UIAutoRepeatSettingsModal : UIModalBase
{
    [Part] public readonly XIUIButtonExtends applyButton, cancelButton, changeRecoverItemButton;
    [Part<UIConstant.StaminaType>] public readonly XIUIImageChanger staminaType;
    [Part] public readonly XIUIStepperButton decRepeatCountButton, incRepeatCountButton;
    [Part<int>] public readonly XIUIText consumeStamina, repeatCount, recoverItemAmount;
    [Part] public readonly XIUILoadAssetImage recoverItemThumb;
    [Part] public readonly XIUIText recoverItemName;

    [Part] public readonly XIUICheckBox
        noRestrictionsCheckBox, repeatCountCheckBox, recoverItemCheckBox, continueQuestFailedCheckBox,
        continueLevelMaxCheckBox;

    [Field] private readonly SceneObject _recoverItemDisableOverlay;
    [Field] private readonly CanvasGroup _counter;

    public override void OnSet()
    {
        _counter.Alpha = entity.repeatCountCheckBox.isChecked ? 1 : 0.4f;
        changeRecoverItemButton.SetEnabled(entity.recoverItemCheckBox.isChecked);
        decRepeatCountButton.SetEnabled(entity.canDecrease);
        incRepeatCountButton.SetEnabled(entity.canIncrease);
        _recoverItemDisableOverlay.ActiveSelf = !entity.isEnoughRecoverItem;
    }

    /// <summary>The first two boxes are a pair: a tap ticks one, and never unticks it.</summary>
    protected override void OnFirstSet()
    {
        foreach (var box in (XIUICheckBox[])[noRestrictionsCheckBox, repeatCountCheckBox])
        {
            box.controlsCheckBox.isManualMode = true;
            box.controlsCheckBox.SetOnClickCallback(() => box.SetChecked(true));
        }
    }

    public partial class Entity
    {
        public bool canDecrease, canIncrease, isEnoughRecoverItem = true;
    }
}

public sealed partial class UIAutoRepeatChooseItemModal : UIModalBase
{
    [Part] public readonly XIUIButtonExtends closeButton;
    [Part] public readonly XIUIAutoRepeatChooseItemCellList items;

    /// <summary>Leaves exactly that one ticked.</summary>
    public void UpdateSelectedItems(XIUIAutoRepeatChooseItemCell.Entity selectItem)
    {
        foreach (var item in entity.items ?? []) item.isSelected = item == selectItem;
        items.Set(entity.items);
    }
}

public sealed class XIUIAutoRepeatChooseItemCellList
    : XIUIDataListBase<XIUIAutoRepeatChooseItemCell, XIUIAutoRepeatChooseItemCell.Entity>;

public sealed partial class XIUIAutoRepeatChooseItemCell : XIUICustomBase
{
    [Part] public readonly XIUILoadAssetImage thumb;
    [Part] public readonly XIUIText name;
    [Part<int>] public readonly XIUIText amount;
    [Part] public readonly XIUIButtonExtends button;

    [Field] private readonly SceneObject _tick;

    public override void OnSet()
    {
        _tick.ActiveSelf = entity.isSelected;
        button.SetSelected(entity.isSelected);
        button.SetEnabled(entity.isEnabled);
    }

    public partial class Entity
    {
        public bool isSelected, isEnabled = true;
    }
}
