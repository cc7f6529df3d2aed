using static VkoUI.UIStaminaRecoverModal;

namespace Tarnel;

/// <summary>Refills the selected gauge with the <see cref="UserItem"/> that its opener has bound.</summary>
public sealed class StaminaRecoverModalState : StaminaModalState<UIStaminaRecoverModal>
{
    [Inject] private readonly UserItem _userItem = null!;
    [Inject] private readonly UserService _userService = null!;
    [Inject] private readonly UIGenericModalStateFactory _genericModalStateFactory = null!;

    private int _useAmount;
    private bool _isSent;

    private bool IsGem => _userItem.ItemCategory == ItemCategory.Gem;

    /// <summary>The last one may take the gauge past its maximum.</summary>
    private int MaxItemCount => Gauge.MaxQuantity - Gauge.Quantity is > 0 and var room
        ? Math.Max(0, Math.Min(room / Math.Max(1, _userItem.Value) + 1, Math.Min(ItemUsesLeft, _userItem.Quantity)))
        : 0;

    protected override void Show()
    {
        view.Initialize(new Entity
        {
            recoverMethod = IsGem ? RecoverMethod.USE_GEM : RecoverMethod.USE_ITEM,
            staminaType = Icon,
            gem =
            {
                beforeGem = Gems,
                afterGem = Gems - GemPrice,
                confirmMessage = _messageRepository.GetMessage(
                    "Quest.StaminaRecoverConfirmDescription", _userItem.Name, GemPrice, GaugeName, StaminaForGems),
            },
            item =
            {
                thumb = _userItem.Icon,
                incButton = { onPress = () => UpdateCount(_useAmount + 1) },
                decButton = { onPress = () => UpdateCount(_useAmount - 1) },
                resetButton = { onClick = () => UpdateCount(0) },
                maxButton = { onClick = () => UpdateCount(MaxItemCount) },
            },
            useButton = { onClick = () => RecoverAsync().Forget("Recovering stamina") },
            cancelButton = { onClick = Exit },
            modal = { onClickBackground = Exit },
        });
        UpdateCount(0);
    }

    protected override void OnGaugeChanged()
    {
        if (!_isSent) UpdateCount(_useAmount);
    }

    private void UpdateCount(int count)
    {
        // A button may still be held while the window closes.
        if (!IsRunning) return;
        var (current, item) = (Gauge.Quantity, view.item);
        if (IsGem)
        {
            view.gem.beforeStamina.Set(current);
            view.gem.afterStamina.Set(current + StaminaForGems);
            view.useButton.SetEnabled(current < Gauge.MaxQuantity && view.entity.gem.afterGem >= 0);
            return;
        }

        _useAmount = Math.Clamp(count, 0, MaxItemCount);
        item.useAmount.Set(_useAmount);
        item.beforeStamina.Set(current);
        item.afterStamina.Set(current + _useAmount * _userItem.Value);
        item.decButton.SetEnabled(_useAmount > 0);
        item.incButton.SetEnabled(_useAmount < MaxItemCount);
        view.useButton.SetEnabled(_useAmount > 0);
    }

    private async Task RecoverAsync()
    {
        if (_isSent) return;
        _isSent = true;
        var before = IsGem ? Gauge.RecoveryCountByGem : Gauge.RecoveryCountByItem;
        var request = Kind == StaminaType.Event
            ? _userService.RecoverEventStamina(_userItem, _useAmount, before)
            : _userService.RecoverStamina(_userItem, _useAmount, before);
        await request.Settled();
        _isSent = request.IsCompletedSuccessfully;
        await request;
        CheckUseRecoveryItemEnable();
        if (!IsRunning) return;
        var done = UIGenericModal.CreateAlertEntity(
            _messageRepository.GetMessage("Quest.StaminaRecover", GaugeName),
            _messageRepository.GetMessage("Quest.StaminaRecoverComplete", GaugeName),
            _messageRepository.Close(), () => World.Messages.Publish(new StaminaRecovered()), topLevelModal: true);
        _genericModalStateFactory.Open(done, owner: this);
    }

    /// <summary>A series of repeats must not count on an item that has just run out.</summary>
    private void CheckUseRecoveryItemEnable()
    {
        var setting = _userInfo.AutoRepeatRecoverItemInfo;
        if (_itemRepository.GetSync(setting.RecoveryItemId) is not { Quantity: > 0 })
            setting.UseRecoveryItemEnable = false;
    }
}
