namespace Tarnel;

/// <summary>Asks for consent to analytics. What an answer means, the opener has put on the buttons before.</summary>
public sealed class OptinModalState : ModalState<UIOptInModal>
{
    [Field] private readonly GraphTemplate webViewModalState = null!;

    [Inject] private readonly UIOptInModal.Entity _entity = null!;

    protected override void Show()
    {
        var vendors = new WebViewModalConfig { Url = AnnouncementService.GetGdprUrl };
        _entity.yesButton.onClick += Exit;
        _entity.noButton.onClick += Exit;
        _entity.confirmButton.onClick += () => Open(webViewModalState, own => own.BindInstance(vendors));
        view.Initialize(_entity);
    }
}
