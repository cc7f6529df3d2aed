namespace Tarnel;

/// <param name="Entity">Keeps the count while the confirmation is shown.</param>
/// <param name="ConsumeItemAmount">What one exchange costs.</param>
/// <param name="RewardItemAmount">What one exchange gives.</param>
/// <param name="Room">How many more of it the player may own.</param>
public sealed record ItemExchangeModalParam(
    UIItemExchangeModal.Entity Entity, int ConsumeItemAmount, int CurrentConsumeItemAmount, int RewardItemAmount,
    int CurrentRewardItemAmount, long Room)
{
    private readonly string? _details = Entity.itemDetails;

    public Action? OnExchange { get; set; }

    /// <summary>For the chosen count, what will go to the present box; none where there is room for all.</summary>
    public string? NoRoomNote { get; private set; }

    public void Choose(long count, MessageRepository messages)
    {
        var rest = count * RewardItemAmount - Room;
        NoRoomNote = rest > 0 ? messages.GetMessage("Shop.NoRoom", rest) : null;
        Entity.itemDetails = NoRoomNote ?? _details;
    }
}

public sealed record ItemExchangeConfirmModalParam(
    UIItemExchangeConfirmModal.Entity Entity, Action? OnCancel, Action? OnExchange);

public sealed class ItemExchangeModalState : ModalState<UIItemExchangeModal>
{
    [Inject] private readonly ItemExchangeModalParam _param = null!;
    [Inject] private readonly DefineValueRepository _defineValueRepository = null!;

    protected override void Show()
    {
        var (entity, count) = (_param.Entity, _param.Entity.slider);
        entity.beforeItemCount = Display(_param.CurrentRewardItemAmount);
        entity.beforeExchangeItemCount = Display(_param.CurrentConsumeItemAmount);
        count.onPress = SetExchangeCount;
        entity.decTriangleButton.onPress = () => SetExchangeCount(count.value - 1);
        entity.incTriangleButton.onPress = () => SetExchangeCount(count.value + 1);
        entity.resetButton.onClick = () => SetExchangeCount(count.minValue);
        entity.maxButton.onClick = () => SetExchangeCount(count.maxValue);
        entity.cancelButton.onClick = entity.modal.onClickBackground = Exit;
        entity.exchangeButton.onClick = ExitAfter(_param.OnExchange);
        view.Initialize(entity);
        SetExchangeCount(count.value);
    }

    private void SetExchangeCount(float wanted)
    {
        // A button may still be held while the window closes.
        if (!IsRunning) return;
        var entity = _param.Entity;
        var count = (long)Math.Clamp(wanted, entity.slider.minValue, entity.slider.maxValue);
        (entity.slider.value, entity.exchangeCount) = (count, Wording.Culture.Number(count));
        entity.afterItemCount =
            Display(_param.CurrentRewardItemAmount + Math.Min(count * _param.RewardItemAmount, _param.Room));
        entity.afterExchangeItemCount = Display(_param.CurrentConsumeItemAmount - count * _param.ConsumeItemAmount);
        _param.Choose(count, _messageRepository);
        view.SetSlider();
    }

    private string Display(long amount) => _defineValueRepository.GetAmountDisplay(
        (int)Math.Clamp(amount, 0, int.MaxValue), "ITEM_MAX_DISPLAY_AMOUNT_1_2_0");
}

public sealed class ItemExchangeConfirmModalState : ModalState<UIItemExchangeConfirmModal>
{
    [Inject] private readonly ItemExchangeConfirmModalParam _param = null!;

    protected override void Show()
    {
        var entity = _param.Entity;
        entity.cancelButton.onClick = entity.modal.onClickBackground = ExitAfter(_param.OnCancel);
        entity.exchangeButton.onClick = ExitAfter(_param.OnExchange);
        view.Initialize(entity);
    }
}
