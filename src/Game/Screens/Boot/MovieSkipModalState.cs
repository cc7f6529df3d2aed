/*
 * Asks whether to skip the opening, using an injected entity to which this state adds texts,
 * layout and closing.
 */
using static Tarnel.LocalizeTranslator;

namespace Tarnel;

public sealed class MovieSkipModalState : ModalState<UIGenericModal>
{
    [Inject] private readonly UIGenericModal.Entity _entity = null!;

    protected override void Show()
    {
        (_entity.title, _entity.message) = (Translate("General.Confirm"), Translate("Other.OpSkipConfirm"));
        _entity.positiveButtonLabel = Translate("General.Yes");
        _entity.negativeButtonLabel = Translate("General.No");
        _entity.buttonLayout = UIGenericModal.ButtonLayout.DIALOG;
        // Added with += so that handlers already on the entity, which carry the meaning of the
        // answer, stay in place.
        _entity.positiveButton.onClick += Exit;
        _entity.negativeButton.onClick += Exit;
        view.Initialize(_entity);
    }
}
