namespace Tarnel;

/// <param name="Entity">Keeps the count while the confirmation is shown.</param>
/// <param name="ConsumeItemAmount">What one exchange costs.</param>
/// <param name="RewardItemAmount">What one exchange gives.</param>
public sealed record ItemExchangeModalParam(
    UIItemExchangeModal.Entity Entity, int ConsumeItemAmount, int CurrentConsumeItemAmount, int RewardItemAmount,
    int CurrentRewardItemAmount)
{
    public Action? OnExchange { get; set; }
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
        var entity = _param.Entity;
        var count = (long)Math.Clamp(wanted, entity.slider.minValue, entity.slider.maxValue);
        (entity.slider.value, entity.exchangeCount) = (count, Wording.Culture.Number(count));
        entity.afterItemCount = Display(_param.CurrentRewardItemAmount + count * _param.RewardItemAmount);
        entity.afterExchangeItemCount = Display(_param.CurrentConsumeItemAmount - count * _param.ConsumeItemAmount);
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
