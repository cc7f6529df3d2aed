namespace Tarnel;

// The consent to tracking can be withdrawn here, but never given.
public sealed partial class OptionModalState
{
    [Field] private readonly GraphTemplate uiWebViewModalState = null!;

    [Inject] private readonly UserStartupStatusRepository _userStartupStatusRepository = null!;
    [Inject] private readonly UIGenericModalStateFactory _genericModalStateFactory = null!;

    private Task _question = Task.CompletedTask;

    private bool WasAskedForConsent =>
        _userStartupStatusRepository.IsGDPRChecked() && _userStartupStatusRepository.IsOverSixteenYearsOld();

    private void OpenVendors() => this.OpenWebModal(uiWebViewModalState, AnnouncementService.GetGdprUrl);

    private void OnAdTrackingSwitch(bool isOn)
    {
        // A handle that was only nudged reports too, and so does a second tap before the dialog has come.
        if (isOn == _userStartupStatusRepository.IsAgreedGDPRAdTargeting() || !_question.IsCompleted) return;
        (_question = AskAsync(isOn, view.Object.Lifetime)).Forget("Asking about the consent");
    }

    private async Task AskAsync(bool isOn, CancellationToken token)
    {
        var dialogs = _genericModalStateFactory;
        if (isOn) await dialogs.TellAsync("General.Confirm", "Other.CannotReacceptGdprOptin", "General.Close", token);
        else if (await dialogs.ConfirmAsync("General.Confirm", "Other.ConfirmDenyGdprOptin", token)) WithdrawConsent();
        if (IsRunning) view.SetAdTrackingValue(_userStartupStatusRepository.IsAgreedGDPRAdTargeting());
    }

    private void WithdrawConsent()
    {
        _userStartupStatusRepository.SetAgreedGDPRAdTracking(false);
        _userStartupStatusRepository.SetAgreedGDPRAnalytics(false);
        PrefsRepository.Store.Flush();
        AdjustSDKManager.GdprForgetMe();
        ApiTransportRequest.BaseRequestHeaders["x-ad-id"] = AdvertisingIdPlugin.NoId;
        ApiTransportRequest.BaseRequestHeaders["x-is-tracking-enabled"] = "0";
        FirebaseSetting.SetAnalyticsCollectionEnabled(false);
    }
}
