using static Tarnel.LocalizeTranslator;

namespace Tarnel;

/// <summary>Tells that there is no way in without the terms.</summary>
public sealed class AgreementRetryModalState : ModalState<UIGenericModal>
{
    [Inject] private readonly UIGenericModal.Entity _entity = null!;

    protected override void Show()
    {
        _entity.title = Translate("General.Agreement");
        _entity.message = Translate("Other.Agreement.WarningDisagree");
        _entity.negativeButtonLabel = Translate("General.Close");
        _entity.buttonLayout = UIGenericModal.ButtonLayout.ALERT;
        _entity.negativeButton.onClick += Exit;
        view.Initialize(_entity);
    }
}
