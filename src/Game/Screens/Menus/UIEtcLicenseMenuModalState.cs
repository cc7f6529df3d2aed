namespace Tarnel;

/// <summary>The small print: terms, privacy, licences, and what gems the player holds.</summary>
public sealed class UIEtcLicenseMenuModalState : ModalState<UIEtcLicenseMenuModal>
{
    [Field] private readonly GraphTemplate _uiWebViewModalState = null!;
    [Field] private readonly GraphTemplate _uiBalanceConfirmModalState = null!, _uiPurchaseLimitModalState = null!;
    [Field] private readonly GraphTemplate _uiSerialCodeModalState = null!;

    protected override void Show()
    {
        view.Initialize(new UIEtcLicenseMenuModal.Entity
        {
            modal = { onClickBackground = Exit },
            closeButton = { onClick = Exit },
            userLicenseButton = { onClick = () => OpenWebModal(AnnouncementService.GetAgreementUrl) },
            privacyPolicyButton = { onClick = () => Browser.OpenURL(AnnouncementService.GetPrivacyPolicyUrl) },
            copyrightButton = { onClick = () => OpenWebModal(AnnouncementService.GetLicenseUrl) },
            fundSettlementInfoButton = { onClick = () => OpenWebModal(AnnouncementService.GetFundSettlementUrl) },
            specificCommerceInfoButton =
            {
                onClick = () => OpenWebModal(AnnouncementService.GetSpecialCommercialCodeUrl),
            },
            buyLimitButton = { onClick = () => Open(_uiPurchaseLimitModalState) },
            serialCodeButton = { onClick = () => Open(_uiSerialCodeModalState) },
            checkGemButton = { onClick = () => Open(_uiBalanceConfirmModalState) },
        });

        // None of the regions on offer asks for these notices.
        view.specificCommerceInfoButton.Object.ActiveSelf = false;
        view.fundSettlementInfoButton.Object.ActiveSelf = false;
        view.buyLimitButton.Object.ActiveSelf = false;
    }

    private void OpenWebModal(string url) => this.OpenWebModal(_uiWebViewModalState, url);
}
