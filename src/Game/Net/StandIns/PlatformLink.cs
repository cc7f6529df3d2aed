/*
 * Carries operations to the platform's server as JSON and turns each outcome into a
 * PlatformAnswer. Ask lets PhoneFaults decide first: Fails and Refuses are answered on the device,
 * while Works and Late go on to Post. StoreTill calls Post directly for a purchase, as it has met
 * the fault itself. Until Initialize has run, Post answers with a failure and sends nothing.
 */
using System.Text;
using System.Text.Json;
using PelkKestLib;

namespace Tarnel.StandIns;

/// <summary>This device's line to the platform's server. Every question gets an answer, be it a failure.</summary>
public sealed class PlatformLink(DeviceVault vault, PhoneFaults faults)
{
    private string _appSecret = "";
    private Uri? _server;

    public string AppId { get; private set; } = "";

    /// <param name="args">The application's id, its secret, and a configuration with "serverUrl".</param>
    public void Initialize(object?[] args)
    {
        (AppId, _appSecret) = ((string)args[0]!, (string)args[1]!);
        // Operation names are resolved against this address, so a closing slash in its path
        // counts: a path of /api/ turns "pay" into /api/pay, but /api turns it into /pay.
        _server = new Uri(((Dictionary<string, string>)args[2]!)["serverUrl"]);
    }

    /// <summary>As the service has been told to behave.</summary>
    public async Task<PlatformAnswer> Ask(PhoneService service, string operation, params object?[] args) =>
        await faults.Meet(service) switch
        {
            ServiceMode.Fails => PlatformAnswer.Unreachable,
            ServiceMode.Refuses => PlatformAnswer.Failure(RefusalOf(service), "The service refuses"),
            _ => await Post(operation, args),
        };

    public async Task<PlatformAnswer> Post(string operation, params object?[] args)
    {
        if (_server is null)
            return PlatformAnswer.Failure(PlatformCode.COMMON_INTERNAL_CLIENT_ERROR, "The library is not initialised");
        try
        {
            var request = new WebRequest(new Uri(_server, operation), TransportSettings.Current.Timeout)
            {
                Body = JsonSerializer.SerializeToUtf8Bytes(
                    PlatformRequest.Create(AppId, _appSecret, vault.Key, operation, args)),
                ContentType = "application/json",
            };
            var answer = await World.Current.Outside.Run(request.SendAsync);
            // The body of an HTTP error is parsed as well, since it can hold the code and
            // description that callers look up. Whether the operation succeeded depends on IsError
            // alone.
            return PluginObjectBase.ParseObject(Encoding.UTF8.GetString(answer.Body)) is { } data
                ? new PlatformAnswer(!answer.IsError, data)
                : PlatformAnswer.Failure(
                    PlatformCode.COMMON_JSON_PARSING_ERROR, $"The answer can't be read (HTTP {answer.Status})");
        }
        catch (Exception e) when (e is HttpRequestException or InvalidDataException)
        {
            // StoreTill.Buy relies on the code of this answer: it takes a network error for a
            // purchase that may have been paid.
            return PlatformAnswer.Unreachable;
        }
        catch (Exception e)
        {
            return PlatformAnswer.Of(e, operation);
        }
    }

    private static PlatformCode RefusalOf(PhoneService service) => service switch
    {
        PhoneService.Authorization => PlatformCode.COMMON_INVALID_USER_STATUS,
        PhoneService.UserId => PlatformCode.COMMON_NOT_EXIST_USER,
        PhoneService.UserToken => PlatformCode.UPDATE_USER_TOKEN_INVALID_USER,
        PhoneService.Transfer => PlatformCode.VERIFY_MIGRATION_LOCKED,
        PhoneService.SocialSignIn => (PlatformCode)SocialKit.ERROR_CODE_LOGIN_FAILED,
        PhoneService.Store => PlatformCode.COMMON_PAYMENT_UNDER_MAINTENANCE,
        _ => PlatformCode.COMMON_INTERNAL_SERVER_ERROR,
    };
}
