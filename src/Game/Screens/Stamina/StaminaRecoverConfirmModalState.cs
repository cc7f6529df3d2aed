namespace Tarnel;

/// <summary>For a sortie that the selected gauge can't pay.</summary>
public sealed class StaminaRecoverConfirmModalState : StaminaModalState<UIStaminaRecoverConfirmModal>
{
    [Field] private readonly GraphTemplate staminaRecoverChooseModalState = null!;

    protected override void Show() => view.Initialize(new UIStaminaRecoverConfirmModal.Entity
    {
        okButton = { onClick = () => Open(staminaRecoverChooseModalState) },
        cancelButton = { onClick = Exit },
        modal = { onClickBackground = Exit },
    });
}
