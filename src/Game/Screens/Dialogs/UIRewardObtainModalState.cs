namespace Tarnel;

/// <summary>Shows the reward whose record its opener has bound. A tap beside the window counts as OK.</summary>
public sealed class UIRewardObtainModalState : ModalState<UIRewardObtainModal>
{
    [Inject] private readonly UIRewardObtainModal.Entity _entity = null!;

    private bool _isAnswered;

    protected override void Show()
    {
        view.Initialize(_entity);
        view.okButton.OnClick = Answer;
        view.modal.background.onClick += Answer;
    }

    private void Answer()
    {
        if (_isAnswered) return;
        _isAnswered = true;
        Exit();
        _entity.okButton.onClick?.Invoke();
    }
}
