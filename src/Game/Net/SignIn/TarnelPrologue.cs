using System.Text.Json;
using PelkKestLib;
using R3;
using Tarnel.ApiSchema.Struct.Enum;
using WyvSequences;

namespace Tarnel;

/// <summary>
/// The game's sign-in: it runs once it is added to an object, and asks for its dialogs by events. A question that
/// nobody
/// listens to is put in an error dialog, so that the sign-in never waits for nobody.
/// </summary>
public sealed class TarnelPrologue : Prologue, ILateUpdate
{
    public const string DoubleXuidKey = "wyvxuiderr";

    private const int FirstResultCode = 1_000_000;

    private readonly ReactiveProperty<ID> _state = new();
    private bool _hasFailed;

    public event Action<Action<bool>>? OnDialogTryAgreement;
    public event Action<Action>? OnDialogRetryAgreement;
    public event Action<Action<bool>>? OnDialogTryResetAuthorization;
    public event Action<Action<bool>>? OnDialogTryMigrateDevice;

    /// <summary>With start, end, cause, and what to call afterwards.</summary>
    public event Action<double, double, string, Action>? OnDialogMaintenance;

    /// <summary>With a message for <see cref="SignInErrors.Report"/>, and what to call afterwards.</summary>
    public event Action<string, Action>? OnDialogError;
    public event Action? OnEndInit;

    /// <summary>The state in which it rests at the end of each frame.</summary>
    public ReadOnlyReactiveProperty<ID> reactiveState => _state;

    private static PreferenceStore Preferences => GameServices.Get<PreferenceStore>();

    /// <summary>Points the platform library and the transport at the current region.</summary>
    public static void Initialize()
    {
        var settings = Common.Settings;
        settings.WyvScramble = ServerSettings.AppScramble;
        settings.WyvAppIDs[ServerSettings.WyvServerRegionCode] = ServerSettings.AppId;
        settings.WyvAppSecrets[ServerSettings.WyvServerRegionCode] = ServerSettings.AppSecret;
        settings.Region = () => ServerSettings.WyvServerRegionCode;
        TransportSettings.Current.BaseUri = ServerSettings.ApiServerHost;
        Log.Debug($"[TarnelPrologue] Region: {ServerSettings.WyvServerRegionCode}");
    }

    /// <summary>Forgets the account: the next sign-in makes a new player.</summary>
    public static void Clear()
    {
        Preferences.DeleteKey(SignatureProvider.XuidKey);
        // Left behind, it would make the new player look like a second id of the old one.
        Preferences.DeleteKey(SignatureProvider.WyvXuidKey);
        Preferences.Flush();
        Payment.resetAuthorization();
    }

    protected override JsonElement? Traveller => GameServices.Get<GameHost>().Traveller;

    public override string Version() => Application.Version;
    public override bool Agreed() => Preferences.GetInt("AgreedTermsOfService") == 1;
    public override string Language() => TPLanguage.CurrentLanguage.Code;

    void ILateUpdate.LateUpdate() => _state.Value = State;

    protected override void OnCreate()
    {
        ServerRequest.IsDummy = false;
        SignatureProvider.Instantiate();
        Initialize();
        Log.Debug($"[TarnelPrologue] APIサーバ接続先: {TransportSettings.Current.BaseUri}");
        m_maintenanceURL = ServerSettings.MaintenanceUrl;
        m_customHeadersForGDPRRequest = new(BaseRequestHeaderProvider.Instance);
        _state.Select(AsksServer).DistinctUntilChanged().Skip(1)
            .Subscribe(isBusy => ServerRequest.SetStatus(nameof(TarnelPrologue), isBusy));
    }

    protected override void OnDestroy()
    {
        // Also while the server is asked: nobody waits for the answer any more.
        _state.Value = ID.None;
        _state.Dispose();
    }

    protected override void DialogTryAgreement(Action<bool> callback) => OnDialogTryAgreement?.Invoke(callback);

    protected override void DialogRetryAgreement(Action callback) => OnDialogRetryAgreement?.Invoke(callback);

    protected override void DialogTryMigrateDevice(Action<bool> callback) =>
        (OnDialogTryMigrateDevice ?? Confirm("Error.DeviceChanged"))(callback);

    protected override void DialogTryResetAuthorization(Action<bool> callback) =>
        (OnDialogTryResetAuthorization ?? Confirm("Error.ResetAuthorization"))(callback);

    protected override void DialogMaintenance(double start, double end, string cause, Action callback) =>
        (OnDialogMaintenance ?? SignInErrors.ReportMaintenance)(start, end, cause, callback);

    protected override void DialogError(int? code, string error, Action callback)
    {
        _hasFailed = true;
        var isGuest = GameServices.Get<GameHost>().Invitation is not null;
        // Nothing is damaged on the way to a host: what can't be verified there is signed by another version.
        if (isGuest && code == ApiFailure.UnreadableCode) code = (int)ErrorCode.AppVersionError;
        if (code >= FirstResultCode)
        {
            callback();
            var handle = new ErrorHandle { SubErrorCode = code.Value, Message = error };
            ErrorManager.Instance.HandleServerError(ClientServerError.FailedResponse, handle);
            return;
        }
        if (error.StartsWith(DoubleXuidError, StringComparison.Ordinal)) Preferences.SetString(DoubleXuidKey, error);
        var message = SignInErrors.MessageOf(code, error, isGuest);
        Log.Info($"[TarnelPrologue] DialogError: {message}");
        (OnDialogError ?? SignInErrors.Report)(message, callback);
    }

    private static bool AsksServer(ID state) => state is ID.CheckMaintenance0 or ID.WyvUpdateUserToken
        or ID.WyvAuthorize or ID.WyvQueryXUID or ID.WyvUpdateKeywordList;

    /// <summary>Either answer ends this sign-in, and the title begins anew.</summary>
    private Action<Action<bool>> Confirm(string label) => callback => ConfirmAsync(label, callback).Forget(label);

    private async Task ConfirmAsync(string label, Action<bool> callback)
    {
        callback(
            await GameServices.Get<ErrorDialogs>().OpenAsync("General.Confirm", label, "General.Yes", "General.No"));
        await Wait.Until(() => State == ID.Restart, Object.Lifetime);
        if (!_hasFailed) ErrorManager.Instance.HandleClientError(ClientError.BackToTitle);
    }

    private void End_Init() => OnEndInit?.Invoke();
}
