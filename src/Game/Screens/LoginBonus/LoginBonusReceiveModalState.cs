namespace Tarnel;

/// <summary>OK does what its opener has bound; a tap beside the window only closes it.</summary>
public sealed class LoginBonusReceiveModalState : ModalState<UILoginBonusReceiveModal>
{
    [Inject] private readonly UILoginBonusReceiveModal.Entity _entity = null!;

    protected override void Show()
    {
        _entity.okButton.onClick += Exit;
        _entity.modal.onClickBackground += Exit;
        view.Initialize(_entity);
    }
}
