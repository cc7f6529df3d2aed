using System.Globalization;
using System.Text.Json;
using PelkKestLib;
using Tarnel.ApiSchema.Struct.Enum;

namespace WyvSequences;

/// <summary>
/// The sign-in. It comes to rest in "End", signed in, or in "Restart", where the host begins a new one.
/// </summary>
public abstract partial class Prologue() : Sequence<Prologue.ID>(ID.Start, ID.Error)
{
    public const string DoubleXuidError = "WyvQueryXUID_Init new wyvxuid is generated incorrectly";

    private const int XuidRetries = 4;
    private const int NoAnswerCode = 9999;

    private bool m_isWaitingTapToStart;

    public enum ID
    {
        None, Start, TryAgreement, RetryAgreement, CheckMaintenance0, Restart, WyvInitialize, WyvCheckDeviceChange,
        WyvTryMigrateDevice, WyvUpdateUserToken, WaitTapToStart, WyvAuthorize, WyvQueryXUID, WyvTryResetAuthorization,
        WyvResetAuthorization, WyvUpdateKeywordList, CheckMaintenance1, ShowMaintenance, Error, End,
    }

    /// <summary>Go with the request that registers the player.</summary>
    protected Dictionary<string, string> m_customHeadersForGDPRRequest { get; set; } = [];

    /// <summary>Whom a guest brings along.</summary>
    protected virtual JsonElement? Traveller => null;

    private static HTTPComm.SignatureProvider Signer => SignatureProvider.Instance!;

    public void TapToStart()
    {
        if (State == ID.WaitTapToStart) m_isWaitingTapToStart = false;
    }

    public abstract string Version();

    /// <summary>Whether the terms were accepted before.</summary>
    public abstract bool Agreed();
    public abstract string Language();

    protected abstract void DialogTryAgreement(Action<bool> callback);
    protected abstract void DialogRetryAgreement(Action callback);
    protected abstract void DialogTryMigrateDevice(Action<bool> callback);
    protected abstract void DialogTryResetAuthorization(Action<bool> callback);
    protected abstract void DialogMaintenance(double start, double end, string cause, Action callback);

    private static void ForgetAccount()
    {
        // The ids first: whoever ends the program in between signs in to the same account again. An id that outlives
        // the key would refuse the next account.
        Signer.SetXUID("", "");
        Payment.resetAuthorization();
    }

    private void Start_Init() => Next(Agreed() ? ID.CheckMaintenance0 : ID.TryAgreement);

    private void TryAgreement_Init() =>
        DialogTryAgreement(agrees => Next(agrees ? ID.CheckMaintenance0 : ID.RetryAgreement));

    private void RetryAgreement_Init() => DialogRetryAgreement(() => Next(ID.TryAgreement));

    private void WyvInitialize_Init() => Common.WyvInitialize();

    private void WyvInitialize_Proc() => Next(ID.WyvCheckDeviceChange);

    private void WyvCheckDeviceChange_Init() =>
        Next(Payment.isDeviceChanged() ? ID.WyvTryMigrateDevice : ID.WaitTapToStart);

    private void WyvTryMigrateDevice_Init() =>
        DialogTryMigrateDevice(yes => Next(yes ? ID.WyvUpdateUserToken : ID.Restart));

    private void WyvUpdateUserToken_Init() => Payment.updateUserToken(() => Next(ID.Restart), (code, error) =>
    {
        // A bad line must not cost the player his account.
        if (LoginHelper.isAuthError(code)) ForgetAccount();
        Fail(code, error);
    });

    private void WaitTapToStart_Init() => m_isWaitingTapToStart = true;

    private void WaitTapToStart_Proc()
    {
        if (!m_isWaitingTapToStart) Next(ID.WyvAuthorize);
    }

    private void WyvAuthorize_Init() => Payment.authorize(
        null,
        () => Next(IsWhiteUser() && InMaintenance(MaintenanceResponse.AfterSignIn)
            ? ID.WyvUpdateKeywordList
            : ID.WyvQueryXUID),
        Fail);

    private void WyvQueryXUID_Init() => Payment.queryXUserIdWithRetry(
        xuid => Register(xuid.getXuid()).Forget("The registration"),
        (code, error) =>
        {
            if (code == (int)PlatformCode.QUERY_XUID_OVER_MAX_RETRY_COUNT) Next(ID.WyvTryResetAuthorization);
            else Fail(code, error);
        },
        XuidRetries);

    /// <param name="knowsTime">Whether the server has told its time: a device's clock may be far off.</param>
    private async Task Register(string? platformId, bool knowsTime = false)
    {
        if (IsOver || !Accepts(platformId)) return;
        var request = ApiTransportRequest.Post(
            "api/user/client/id", new GDPRRequest { x_uid = platformId, traveller = Traveller },
            m_customHeadersForGDPRRequest, platformId);
        var (answer, failure) = await request.SendAsync<GDPRResponse>();
        if (IsOver) return;
        switch (failure?.Kind)
        {
            case null:
                Signer.SetXUID(answer!.userId.ToString(CultureInfo.InvariantCulture), platformId!);
                Next(ID.WyvUpdateKeywordList);
                break;
            case ClientServerError.FailedResponse when failure.Code == (int)ErrorCode.ClientTimeBadRequest && !knowsTime:
                await Register(platformId, knowsTime: true);
                break;
            case ClientServerError.TimeOut: Fail(NoAnswerCode, "timeout"); break;
            case ClientServerError.UnExpected: Fail(NoAnswerCode, failure.Message); break;
            default: Fail(failure.Code, failure.Message); break;
        }
    }

    /// <summary>Another id than the stored one would silently put a new player in the old one's place.</summary>
    private bool Accepts(string? platformId)
    {
        var known = Signer.WyvXUID();
        if (string.IsNullOrEmpty(platformId))
        {
            Fail((int)PlatformCode.QUERY_XUID_ERROR, "The platform names no user");
            return false;
        }
        if (known == "" || known == platformId) return true;
        var error = $"{DoubleXuidError}: {known} -> {platformId}";
        QzkUtility.SendLogOnce("WYVSQUENCES_DOUBLE_INIT", error, "client-alerts", 100);
        Fail(null, error);
        return false;
    }

    private void WyvTryResetAuthorization_Init() =>
        DialogTryResetAuthorization(yes => Next(yes ? ID.WyvResetAuthorization : ID.Restart));

    private void WyvResetAuthorization_Init()
    {
        ForgetAccount();
        Next(ID.Restart);
    }

    private void WyvUpdateKeywordList_Init() =>
        PelkKestLib.KeywordFilter.Service.UpdateKeywordList(() => Next(ID.CheckMaintenance1), Fail);

    private void Error_Init() => ShowError(then: ID.Restart);

    public sealed class GDPRRequest : RequestPayload
    {
        public string? x_uid;

        /// <summary>The player from home, for a server where he has none yet.</summary>
        public JsonElement? traveller;
    }

    public sealed class GDPRResponse : ResponsePayload
    {
        public ulong userId;
    }
}
