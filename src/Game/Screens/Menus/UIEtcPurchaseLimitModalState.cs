namespace Tarnel;

public sealed class UIEtcPurchaseLimitModalState : ModalState<UIEtcPurchaseLimitModal>
{
    protected override void Show() => view.Initialize(new UIEtcPurchaseLimitModal.Entity
    {
        modal = { onClickBackground = Exit },
        okButton = { onClick = Exit },
    });
}
