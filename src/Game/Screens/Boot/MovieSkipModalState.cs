namespace Tarnel;

public sealed class MovieSkipModalState : BootModalState<UIGenericModal>
{
    [Inject] private readonly UIGenericModal.Entity _entity = null!;

    protected override void Show(UIGenericModal view)
    {
        (_entity.title, _entity.message) = (messages.Confirm(), messages.GetMessage("Other.OpSkipConfirm"));
        (_entity.positiveButtonLabel, _entity.negativeButtonLabel) = (messages.Yes(), messages.No());
        _entity.buttonLayout = UIGenericModal.ButtonLayout.DIALOG;
        _entity.positiveButton.onClick += Exit;
        _entity.negativeButton.onClick += Exit;
        view.Initialize(_entity);
    }
}
