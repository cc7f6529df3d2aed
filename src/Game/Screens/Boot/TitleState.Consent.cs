/*
 * Leads from the terms to the privacy settings that follow from the answers. ShowAgreement waits
 * for the choice, has AskForConsentAsync store the consents if that was never done, lets
 * PostAgreementAction save and apply them, and reports to its caller last. OnEndInit later turns
 * the stored consent into request headers.
 */
namespace Tarnel;

// The terms, and after them the consent to analytics, which only a device that allows tracking asks for.
public sealed partial class TitleState
{
    [Field] private readonly GraphTemplate agreementModalState = null!, agreementRetryModalState = null!;
    [Field] private readonly GraphTemplate optinModalState = null!;

    private void ShowAgreement(Action<bool> answer) => Guard(async visit =>
    {
        var choice = new TaskCompletionSource<bool>();
        OpenWith(agreementModalState, new UIAgreementModal.Entity
        {
            agreeButton = { onClick = () => choice.TrySetResult(true) },
            declineButton = { onClick = () => choice.TrySetResult(false) },
        });
        var agrees = await choice.Task.WaitAsync(visit);
        uiFade.LockTouch(true);
        // The consents must be stored before PostAgreementAction reads them. Someone who declines
        // the terms is asked nothing more, and nothing is stored.
        if (agrees && !_startup.IsGDPRChecked()) await AskForConsentAsync(visit);
        if (agrees) PostAgreementAction();
        answer(agrees);
    });

    private async Task AskForConsentAsync(CancellationToken visit)
    {
        // Each question depends on the one before: without device tracking neither dialog opens,
        // and a No to the age skips the opt-in. Both values are then false.
        var isOverSixteen = AdvertisingIdPlugin.IsAdvertisingTrackingEnabled() && await ShowConfirmAgeModal(visit);
        var consents = isOverSixteen && await ShowOptinModal().WaitAsync(visit);
        _startup.SetOverSixteenYearsOld(isOverSixteen);
        _startup.SetAgreedGDPRAdTracking(consents);
        _startup.SetAgreedGDPRAnalytics(consents);
        // Written after all answers, so a visit cancelled midway stores nothing and the questions
        // come again; a No counts as answered.
        _startup.SetGDPRChecked(true);
    }

    private Task<bool> ShowConfirmAgeModal(CancellationToken visit) => _dialogs.ConfirmAsync(
        "Other.GdprConfirmAgeTitle", "Other.GdprConfirmAgeDescription", visit, "General.Yes2", "General.No2");

    private Task<bool> ShowOptinModal()
    {
        var choice = new TaskCompletionSource<bool>();
        OpenWith(optinModalState, new UIOptInModal.Entity
        {
            message = _messages.GetMessage("Other.GdprDescriptionInTitle"),
            yesButton = { onClick = () => choice.TrySetResult(true) },
            noButton = { onClick = () => choice.TrySetResult(false) },
        });
        return choice.Task;
    }

    private void PostAgreementAction()
    {
        uiFade.LockTouch(true);
        _startup.SetAgreedTermsOfService(true);
        // Also writes out what AskForConsentAsync has set, as that doesn't flush.
        PrefsRepository.Store.Flush();
        // With neither consent the SDK is told to forget the user. With one, analytics start only
        // if the device allows tracking; if that has been turned off since, neither call is made.
        if (!_startup.IsAgreedGDPRAdTargeting() && !_startup.IsAgreedGDPRAnalytics())
            AdjustSDKManager.GdprForgetMe();
        else if (AdvertisingIdPlugin.IsAdvertisingTrackingEnabled())
            FirebaseSetting.SetAnalyticsCollectionEnabled(true);
    }

    private void OnEndInit()
    {
        FirebaseSetting.EventLogin();
        var consents = _startup.IsAgreedGDPRAdTargeting();
        var headers = ApiTransportRequest.BaseRequestHeaders;
        // Without consent the headers carry NoId and "0". With consent but tracking off on the
        // device, they carry the result of GetAdId and still "0".
        headers["x-ad-id"] = consents ? AdvertisingIdPlugin.GetAdId() : AdvertisingIdPlugin.NoId;
        headers["x-is-tracking-enabled"] = consents && AdvertisingIdPlugin.IsAdvertisingTrackingEnabled() ? "1" : "0";
    }
}
