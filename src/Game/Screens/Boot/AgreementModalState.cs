using static Tarnel.LocalizeTranslator;

namespace Tarnel;

/// <summary>Shows the terms. What an answer means, the title has put on the buttons before.</summary>
public sealed class AgreementModalState : ModalState<UIAgreementModal>
{
    [Field] private readonly GraphTemplate webViewModalState = null!;

    [Inject] private readonly UIAgreementModal.Entity _entity = null!;
    [Inject] private readonly GameHost _host = null!;

    protected override void Show()
    {
        var terms = new WebViewModalConfig { Url = AnnouncementService.GetAgreementUrl };
        _entity.title = Translate("General.Agreement");
        _entity.text = Translate("Other.Agreement.Description");
        // Else a guest looks for them when he has come in.
        if (_host.Traveller is not null) _entity.text += "\n" + Translate("Other.Agreement.Visit");
        _entity.agreeButton.onClick += Exit;
        _entity.declineButton.onClick += Exit;
        _entity.userAgreementButton.onClick = () => OpenWith(webViewModalState, terms);
        _entity.privacyPolicyButton.onClick = () => Browser.OpenURL(AnnouncementService.GetPrivacyPolicyUrl);
        view.Initialize(_entity);
    }
}
