namespace Tarnel;

/// <summary>Asks for consent to analytics. What an answer means, the opener has put on the buttons before.</summary>
public sealed class OptinModalState : ModalState<UIOptInModal>
{
    [Field] private readonly GraphTemplate webViewModalState = null!;

    [Inject] private readonly UIOptInModal.Entity _entity = null!;

    protected override void Show()
    {
        _entity.yesButton.onClick += Exit;
        _entity.noButton.onClick += Exit;
        _entity.confirmButton.onClick += () => this.OpenWebModal(webViewModalState, AnnouncementService.GetGdprUrl);
        view.Initialize(_entity);
    }
}
