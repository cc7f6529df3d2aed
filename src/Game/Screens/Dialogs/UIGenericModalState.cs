namespace Tarnel;

/// <summary>Shows the record that its opener has bound, until a button ends it.</summary>
public sealed class UIGenericModalState : ModalState<UIGenericModal>
{
    [Inject] private readonly UIGenericModal.Entity _entity = null!;

    private TopLevelLayer? _layer;
    private Action? _afterClosed;

    protected override Canvas? canvas =>
        _entity.topLevelModal ? (_layer = World.Only<TopLevelLayer>()).Enter() : null;

    protected override void Show()
    {
        view.Initialize(_entity);

        // The exits go to the parts, not into the record: its owner may open it again.
        var (positive, negative) = (view.positiveButton, view.negativeButton);
        if (_entity.exitOnPositiveButtonTouched)
        {
            positive.OnClick += () =>
            {
                _afterClosed = _entity.onPositiveButtonActionAfterClosed;
                Exit();
            };
        }
        if (_entity.exitOnNegativeButtonTouched) negative.OnClick += Exit;
        if (_entity.cancelable) view.closeButton.OnClick += negative.OnClick;
        if (_entity.enableExitOnBackgroundTouched) view.modal.background.onClick += negative.OnClick;
    }

    protected override void OnClosed()
    {
        _layer?.Leave();
        _afterClosed?.Invoke();
    }
}
