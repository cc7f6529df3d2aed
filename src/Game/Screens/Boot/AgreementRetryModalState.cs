namespace Tarnel;

/// <summary>Tells that there is no way in without the terms.</summary>
public sealed class AgreementRetryModalState : BootModalState<UIGenericModal>
{
    [Inject] private readonly UIGenericModal.Entity _entity = null!;

    protected override void Show(UIGenericModal view)
    {
        _entity.title = messages.GetMessage("General.Agreement");
        _entity.message = messages.GetMessage("Other.Agreement.WarningDisagree");
        _entity.negativeButtonLabel = messages.Close();
        _entity.buttonLayout = UIGenericModal.ButtonLayout.ALERT;
        _entity.negativeButton.onClick += Exit;
        view.Initialize(_entity);
    }
}
