using CommandType = VkoUI.UIBattleConstant.CommandType;

namespace VkoUI;

/// <summary>
/// The attack button, and around it three slots for skills or items. In the details mode a tap selects a slot, and
/// only a second one uses it.
/// </summary>
public sealed partial class XIUIBattleCockpitRingCommand : XIUICustomBase
{
    [Part] public readonly XIUIBattleCockpitCommandSlot command3, command2, command1;
    [Field] private readonly BattleCockpitCommandSlotList _commandSlotList;
    [Field] private readonly XIUIButton _switchButton, _attackButton;
    [Field] private readonly XIUIImageChanger _switchIcon;
    [Field] private readonly BattleCockpitAttackButtonEffect _charged;
    [Field] private readonly Image _attackFace;
    private bool _isLongTapedAttackButton;
    private float _attackHoldSeconds;

    /// <summary>The page that was shown when a slot was last clicked.</summary>
    private CommandType _clickedType;

    public CommandType commandType { get; private set; } = CommandType.SKILL;
    public bool isDetailsMode { get; private set; }
    public bool isLongTapEnabled { get; set; } = true;
    public XIUIButton attackButton => _attackButton;
    public XIUIButton switchButton => _switchButton;

    private XIUIBattleCockpitCommandSlot[] Slots => _commandSlotList.slots;

    public void SwitchCommandType() =>
        SwitchCommandType(commandType == CommandType.SKILL ? CommandType.ITEM : CommandType.SKILL);

    public void SwitchCommandType(CommandType type)
    {
        if (type == commandType) return;
        commandType = type;
        _switchButton.PlayClip("toggle");
        _commandSlotList.OnSwitchCommand(() =>
        {
            SetCommandType();
            entity.onTapedCommandSwitchButton?.Invoke(commandType);
        });
    }

    /// <summary>Shows a page at once, as when a later stage begins with the one that the last ended with.</summary>
    public void SetCommandType(CommandType type)
    {
        commandType = type;
        SetCommandType();
    }

    public void SetCommandType()
    {
        _switchIcon.Set(commandType == CommandType.ITEM);
        foreach (var slot in Slots) slot.SetCommandType(commandType);
    }

    public void OpenCommandDetails() => SetDetailsMode(true);

    public void CloseCommandDetails()
    {
        if (!isDetailsMode) return;
        SetAllSlotSelected(false);
        SetDetailsMode(false);
    }

    public void SetAllSlotSelected(bool isSelected)
    {
        foreach (var slot in Slots.Where(slot => !slot.isBlank)) slot.OnSelect(isSelected);
    }

    public void SetStepButtonEnabled(bool isEnabled)
    {
        // By the time that it is enabled again, the slot may hold an item.
        foreach (var slot in Slots) slot.SetEnabled(isEnabled || !slot.IsStepButton());
    }

    public void SetLockSwitchButton(bool isLocked) => _switchButton.isLock = isLocked;

    public void SetLock(bool isLocked)
    {
        SetLockSwitchButton(isLocked);
        foreach (var slot in Slots) slot.SetLock(isLocked);
    }

    public void SetAttackButtonEnabled(bool isEnabled)
    {
        _attackButton.isLock = !isEnabled;
        _attackFace.Material = isEnabled ? null : XIUIBattleCockpitCommandSlot.MakeGrey();
        // A locked button tells of no release.
        if (!isEnabled && _isLongTapedAttackButton) EndLongTap();
    }

    public void Reset() => _commandSlotList.Reset();

    public override void OnSet()
    {
        // A slow press of one who can't charge would otherwise be no blow at all.
        if (!_isLongTapedAttackButton) _attackButton.longTapSec = entity.canCharge ? _attackHoldSeconds : 0;
    }

    protected override void OnFirstSet()
    {
        _attackHoldSeconds = _attackButton.longTapSec;
        SetCommandType();
        foreach (var (i, slot) in Slots.Index()) Wire(slot, Slots.Length - 1 - i);
        command1.onStepKey = () =>
        {
            if (isDetailsMode) return;
            command1.entity.onExecuteActionCommand?.Invoke(CommandType.SKILL);
            SwitchCommandType(CommandType.SKILL);
        };
        _attackButton.OnDown = () => _attackButton.PlayClip("press");
        _attackButton.OnUp = () =>
        {
            _attackButton.PlayClip("release");
            entity.onTapedAttackButton?.Invoke();
        };
        _attackButton.OnLongTap = () =>
        {
            _charged.OnCharged(_isLongTapedAttackButton = true);
            entity.onLonTapedAttackButton?.Invoke();
        };
        _attackButton.OnLongTapEnd = EndLongTap;
        _switchButton.OnClick = () =>
        {
            if (!isDetailsMode && !IsRepeated(_switchButton)) SwitchCommandType();
        };
    }

    private void Wire(XIUIBattleCockpitCommandSlot slot, int ringIndex)
    {
        slot.button.OnDown = () =>
        {
            if (!isDetailsMode && slot.isUsable) slot.OnPress();
        };
        slot.button.OnUp = () =>
        {
            if (!slot.isSelectDetailsSlot) slot.OnRelease();
        };
        slot.button.OnClick = () => Click(slot, ringIndex);
        slot.button.OnLongTap = () =>
        {
            if (isDetailsMode || !slot.isUsable || slot.IsStepButton()) return;
            // In a lesson, whoever presses for long means what he was told to press.
            if (!isLongTapEnabled)
            {
                Click(slot, ringIndex);
                return;
            }
            slot.OnLongPress();
            entity.onLongTapedCommandSlots?.Invoke(commandType, ringIndex);
        };
    }

    private void Click(XIUIBattleCockpitCommandSlot slot, int ringIndex)
    {
        // An item turns the page, and the second half of a double click would use the skill that comes up there.
        if (!slot.isUsable || IsRepeated(slot.button) && _clickedType != commandType) return;
        _clickedType = commandType;
        if (!isDetailsMode)
        {
            slot.OnClick();
            slot.OnExecuteCommand(commandType);
            return;
        }
        var wasSelected = slot.isSelectDetailsSlot;
        SetAllSlotSelected(false);
        if (wasSelected) slot.OnClick();
        else slot.OnSelect(true);
        (wasSelected ? entity.onTapedSelectDetailsSlots : entity.onTapedDetailsSlots)?.Invoke(commandType, ringIndex);
    }

    /// <summary>Whether this is the second half of a double click. Keys have none: each stroke is meant.</summary>
    private static bool IsRepeated(XIUIButton pressed) => pressed.button.pointerEventData.ClickCount > 1;

    private void EndLongTap()
    {
        _charged.OnCharged(_isLongTapedAttackButton = false);
        _attackButton.PlayClip("release");
        entity.onLonTapedEndAttackButton?.Invoke();
    }

    /// <summary>With the details open it lies over the cover that takes all other touches.</summary>
    private void SetDetailsMode(bool isOn)
    {
        isDetailsMode = isOn;
        SetStepButtonEnabled(!isOn);
        Object.SiblingIndex = isOn ? Object.Parent!.Children.Count - 1 : 0;
    }

    public partial class Entity : BattleCommandsEntity;
}

/// <summary>What both forms of the commands tell their owner.</summary>
public abstract class BattleCommandsEntity
{
    [Spare] public Camera? renderCamera;

    /// <summary>Whether holding the attack button does anything for who fights now.</summary>
    public bool canCharge = true;

    public Action<CommandType>? onRefreshActionCommandList, onTapedMenuBtnCallback, onTapedCommandSwitchButton;

    /// <summary>Each gets the number of the slot, counted from 0.</summary>
    public Action<CommandType, int>? onTapedDetailsSlots, onTapedSelectDetailsSlots, onLongTapedCommandSlots;

    public Action? onTapedAttackButton, onLonTapedAttackButton, onLonTapedEndAttackButton;
    [Spare] public Action? onOpenedMenuCallback, onClosedMenuCallback;
}
