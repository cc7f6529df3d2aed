namespace Tarnel;

public sealed class UIEtcHcBalanceConfirmModalState : ModalState<UIEtcHcBalanceConfirmModal>
{
    [Inject] private readonly PointRepository _points = null!;

    protected override IRepository[] Needs => [_points];

    protected override void Show()
    {
        var gems = _points.GetGemSync();
        view.Initialize(new UIEtcHcBalanceConfirmModal.Entity
        {
            modal = { onClickBackground = Exit },
            okButton = { onClick = Exit },
            freeBalanceNum = gems?.FreeAmount ?? 0,
            balanceNum = gems?.ChargeAmount ?? 0,
            totalBalanceNum = gems?.CurrentQuantity ?? 0,
        });
    }
}
