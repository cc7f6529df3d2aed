namespace Tarnel;

/// <summary>Asks which gauge is to be refilled.</summary>
public sealed class StaminaRecoverSelectTypeState : StaminaModalState<UIStaminaSelectionModal>
{
    [Field] private readonly GraphTemplate staminaRecoverChooseModalState = null!;

    protected override void Show() => view.Initialize(new UIStaminaSelectionModal.Entity
    {
        ap = CellOf(StaminaType.Normal),
        sp = CellOf(StaminaType.Event),
        cancelButton = { onClick = Exit },
        modal = { onClickBackground = Exit },
    });

    protected override void OnGaugeChanged()
    {
        view.ap.Set(CellOf(StaminaType.Normal));
        view.sp.Set(CellOf(StaminaType.Event));
    }

    private XIUIStaminaSelectionCell.Entity CellOf(StaminaType kind) => new()
    {
        name = _messageRepository.GetStaminaName(kind),
        description = _messageRepository.GetMessage(
            kind == StaminaType.Event ? "Quest.EventStaminaDescription" : "Quest.StaminaDescription"),
        value = [Status.GetStamina(kind).Quantity, Status.GetStamina(kind).MaxQuantity],
        selectButton = { onClick = () => Select(kind) },
    };

    private void Select(StaminaType kind)
    {
        _userInfo.SelectStamina(kind);
        Open(staminaRecoverChooseModalState);
    }
}
