namespace Tarnel;

/// <summary>How the selected chapter is to be repeated. Only the choice of the item holds without "Apply".</summary>
public sealed class AutoRepeatSettingsModalState : ModalState<UIAutoRepeatSettingsModal>
{
    [Field] private readonly GraphTemplate chooseItemModalState = null!;

    [Inject] private readonly AutoRepeatSeries _series = null!;

    private readonly UIAutoRepeatSettingsModal.Entity _entity = new();

    private AutoRepeatInfo Settings => _userInfo.autoRepeatInfo;
    private AutoRepeatInfo.RecoverItemInfo Recovery => _userInfo.AutoRepeatRecoverItemInfo;
    private UserItem? RecoveryItem =>
        Array.Find(_series.RecoveryItems, item => item.MasterId == Recovery.RecoveryItemId);

    private int MostRuns => _series.CountRuns(_entity.recoverItemCheckBox.isChecked ? RecoveryItem : null);

    protected override IRepository[] Needs => [.. _series.Repositories];

    protected override void Show()
    {
        if (RecoveryItem is not { Quantity: > 0 })
        {
            Recovery.RecoveryItemId =
                Array.Find(_series.RecoveryItems, item => item.Quantity > 0)?.MasterId ?? Recovery.DefRecoveryItemId;
        }
        _entity.isEnoughRecoverItem = RecoveryItem is { Quantity: > 0 };
        _entity.repeatCount = Math.Max(1, Settings.RepeatNum);
        _entity.staminaType = _userInfo.SelectedRecoverStaminaType == StaminaType.Event
            ? UIConstant.StaminaType.SP
            : UIConstant.StaminaType.AP;
        BindBox(_entity.repeatCountCheckBox, Settings.RepeatCountEnable, _entity.noRestrictionsCheckBox);
        BindBox(_entity.noRestrictionsCheckBox, !Settings.RepeatCountEnable, _entity.repeatCountCheckBox);
        BindBox(_entity.recoverItemCheckBox, Recovery.UseRecoveryItemEnable && _entity.isEnoughRecoverItem);
        BindBox(_entity.continueQuestFailedCheckBox, Settings.ContinueQuestFailed);
        BindBox(_entity.continueLevelMaxCheckBox, Settings.ContinueLevelMax);
        _entity.incRepeatCountButton.onPress = () => Redraw(step: 1);
        _entity.decRepeatCountButton.onPress = () => Redraw(step: -1);
        _entity.changeRecoverItemButton.onClick = () => Open(chooseItemModalState).Ended += () => Redraw();
        _entity.applyButton.onClick = Apply;
        _entity.cancelButton.onClick = _entity.modal.onClickBackground = Exit;
        Redraw();
        view.In();
    }

    /// <param name="opposite">The other of a pair.</param>
    private void BindBox(XIUICheckBox.Entity box, bool isChecked, XIUICheckBox.Entity? opposite = null)
    {
        box.isChecked = isChecked;
        box.onValueChanged = isOn =>
        {
            if (isOn == box.isChecked) return;
            box.isChecked = isOn;
            opposite?.isChecked = !isOn;
            Redraw();
        };
    }

    private void Redraw(int step = 0)
    {
        if (!IsRunning) return;
        var (most, counts, item) = (MostRuns, _entity.repeatCountCheckBox.isChecked, RecoveryItem);
        _entity.repeatCount = Math.Clamp(_entity.repeatCount + step, Math.Min(1, most), most);
        _entity.consumeStamina = _series.Cost * _entity.repeatCount;
        (_entity.canDecrease, _entity.canIncrease) =
            (counts && _entity.repeatCount > 1, counts && _entity.repeatCount < most);
        (_entity.recoverItemThumb, _entity.recoverItemName, _entity.recoverItemAmount) =
            (item?.Icon, item?.Name, item?.Quantity ?? 0);
        view.Set(_entity);
    }

    private void Apply()
    {
        (Settings.RepeatCountEnable, Settings.RepeatNum) = (_entity.repeatCountCheckBox.isChecked, _entity.repeatCount);
        Recovery.UseRecoveryItemEnable = _entity.recoverItemCheckBox.isChecked;
        Settings.ContinueQuestFailed = _entity.continueQuestFailedCheckBox.isChecked;
        Settings.ContinueLevelMax = _entity.continueLevelMaxCheckBox.isChecked;
        // Whoever sets how to repeat a quest wants to repeat it.
        Settings.IsOn = Settings.IsAutoButtonStatus = true;
        Exit();
    }
}

/// <summary>Which item restores the stamina between the runs.</summary>
public sealed class AutoRepeatChooseItemModalState : ModalState<UIAutoRepeatChooseItemModal>
{
    [Inject] private readonly AutoRepeatSeries _series = null!;

    protected override void Show() => view.Initialize(new()
    {
        items = [.. _series.RecoveryItems.Select(CreateCell)],
        closeButton = { onClick = Exit },
        modal = { onClickBackground = Exit },
    });

    private XIUIAutoRepeatChooseItemCell.Entity CreateCell(UserItem item)
    {
        var setting = _userInfo.AutoRepeatRecoverItemInfo;
        var cell = new XIUIAutoRepeatChooseItemCell.Entity
        {
            thumb = item.Icon, name = item.Name, amount = item.Quantity, isEnabled = item.Quantity > 0,
            isSelected = item.MasterId == setting.RecoveryItemId,
        };
        cell.button.onClick = () =>
        {
            setting.RecoveryItemId = item.MasterId;
            view.UpdateSelectedItems(cell);
        };
        return cell;
    }
}
