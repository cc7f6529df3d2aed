namespace Tarnel;

// The terms, and after them the consent to analytics, which only a device that allows tracking asks for.
public sealed partial class TitleState
{
    [Field] private readonly SubStateModule agreementModalState = new(), agreementRetryModalState = new();
    [Field] private readonly SubStateModule optinModalState = new();

    private void ShowAgreement(Action<bool> answer) => Guard(async visit =>
    {
        var choice = new TaskCompletionSource<bool>();
        Open(agreementModalState, new UIAgreementModal.Entity
        {
            agreeButton = { onClick = () => choice.TrySetResult(true) },
            declineButton = { onClick = () => choice.TrySetResult(false) },
        });
        var agrees = await choice.Task.WaitAsync(visit);
        uiFade.LockTouch(true);
        if (agrees && !startup.IsGDPRChecked()) await AskForConsentAsync(visit);
        if (agrees) PostAgreementAction();
        answer(agrees);
    });

    private async Task AskForConsentAsync(CancellationToken visit)
    {
        var isOverSixteen = AdvertisingIdPlugin.IsAdvertisingTrackingEnabled() && await ShowConfirmAgeModal(visit);
        var consents = isOverSixteen && await ShowOptinModal().WaitAsync(visit);
        startup.SetOverSixteenYearsOld(isOverSixteen);
        startup.SetAgreedGDPRAdTracking(consents);
        startup.SetAgreedGDPRAnalytics(consents);
        startup.SetGDPRChecked(true);
    }

    private async Task<bool> ShowConfirmAgeModal(CancellationToken visit) =>
        await dialogs.OpenAsync(
            messages.GetMessage("Other.GdprConfirmAgeTitle"), messages.GetMessage("Other.GdprConfirmAgeDescription"),
            messages.Yes2(), messages.No2(), topLevelModal: true, token: visit)
        == UIGenericModal.ReturnValue.Positive;

    private Task<bool> ShowOptinModal()
    {
        var choice = new TaskCompletionSource<bool>();
        Open(optinModalState, new UIOptInModal.Entity
        {
            message = messages.GetMessage("Other.GdprDescriptionInTitle"),
            yesButton = { onClick = () => choice.TrySetResult(true) },
            noButton = { onClick = () => choice.TrySetResult(false) },
        });
        return choice.Task;
    }

    private void PostAgreementAction()
    {
        uiFade.LockTouch(true);
        startup.SetAgreedTermsOfService(true);
        PrefsRepository.Store.Flush();
        if (!startup.IsAgreedGDPRAdTargeting() && !startup.IsAgreedGDPRAnalytics()) AdjustSDKManager.GdprForgetMe();
        else if (AdvertisingIdPlugin.IsAdvertisingTrackingEnabled()) FirebaseSetting.SetAnalyticsCollectionEnabled(true);
    }

    private void OnEndInit()
    {
        FirebaseSetting.EventLogin();
        var consents = startup.IsAgreedGDPRAdTargeting();
        var headers = ApiTransportRequest.BaseRequestHeaders;
        headers["x-ad-id"] = consents ? AdvertisingIdPlugin.GetAdId() : AdvertisingIdPlugin.NoId;
        headers["x-is-tracking-enabled"] = consents && AdvertisingIdPlugin.IsAdvertisingTrackingEnabled() ? "1" : "0";
    }
}
