namespace Tarnel;

/// <summary>Asks for consent to analytics. What an answer means, the opener has put on the buttons before.</summary>
public sealed class OptinModalState : BootModalState<UIOptInModal>
{
    [Field] private readonly SubStateModule webViewModalState = new();

    [Inject] private readonly UIOptInModal.Entity _entity = null!;

    protected override void Show(UIOptInModal view)
    {
        _entity.yesButton.onClick += Exit;
        _entity.noButton.onClick += Exit;
        _entity.confirmButton.onClick += () => OpenPage(webViewModalState, AnnouncementService.GetGdprUrl);
        view.Initialize(_entity);
    }
}
