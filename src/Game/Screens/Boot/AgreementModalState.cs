namespace Tarnel;

/// <summary>Shows the terms. What an answer means, the title has put on the buttons before.</summary>
public sealed class AgreementModalState : BootModalState<UIAgreementModal>
{
    [Field] private readonly SubStateModule webViewModalState = new();

    [Inject] private readonly UIAgreementModal.Entity _entity = null!;

    protected override void Show(UIAgreementModal view)
    {
        _entity.title = messages.GetMessage("General.Agreement");
        _entity.text = messages.GetMessage("Other.Agreement.Description");
        _entity.agreeButton.onClick += Exit;
        _entity.declineButton.onClick += Exit;
        _entity.userAgreementButton.onClick = () => OpenPage(webViewModalState, AnnouncementService.GetAgreementUrl);
        _entity.privacyPolicyButton.onClick = () => Browser.OpenURL(AnnouncementService.GetPrivacyPolicyUrl);
        view.Initialize(_entity);
    }
}
