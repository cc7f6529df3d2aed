/*
 * Builds, signs and sends one operation and hands back an ApiResult. Post or Get packs the body at
 * once; SendAsync waits for a turn in ServerRequestQueue, and SendInTurn then repeats Proceed
 * until a result stands or no retry is left. Each round prepares a WebRequest, exchanges it
 * through World's Outside and afterwards takes over what the headers announce. Body, headers and
 * signature stay in fields, so a retry repeats them and only x-retry-count changes.
 */
using System.Globalization;

namespace HTTPComm;

/// <summary>
/// One operation on the game server. It is numbered and signed once: sent again, it is the same operation to the
/// server,
/// which then answers as before instead of doing it twice.
/// </summary>
public sealed class ApiTransportRequest
{
    private readonly TransportSettings _settings = TransportSettings.Current;
    private readonly GameBody _codec = new(new BodyChain(ServerSettings.File.Body));
    private readonly string _routing;
    private readonly string? _baseUri;
    private readonly string? _transientXUID;
    private readonly byte[]? _body;
    private readonly Dictionary<string, string> _headers;
    private string? _signature;
    private int _requestCount;

    private ApiTransportRequest(
        string routing, RequestPayload? payload, IReadOnlyDictionary<string, string>? requestHeaders,
        string? transientXUID)
    {
        _routing = routing;
        _transientXUID = transientXUID;
        // A server set for this route goes before the common one. Both may still be missing here;
        // Prepare throws in that case.
        _baseUri = _settings.BaseUriForRouting.GetValueOrDefault(routing) ?? _settings.BaseUri;
        _headers = requestHeaders?.ToDictionary() ?? [];
        // TryAdd keeps the caller's value where both have the name. The base headers are copied
        // now, so later changes to them don't reach this request.
        foreach (var (name, value) in _settings.BaseRequestHeaders) _headers.TryAdd(name, value);
        if (payload is null) return;
        payload.hdr = ServerSettings.File.Hdr;
        _body = _codec.Pack(ApiJson.Write(payload));
    }

    /// <summary>Sent with every request, unless it has its own of that name.</summary>
    public static Dictionary<string, string> BaseRequestHeaders => TransportSettings.Current.BaseRequestHeaders;

    private static SignatureProvider Signer =>
        SignatureProvider.Instance
            ?? throw new InvalidOperationException("A request is sent before the sign-in has begun");

    private bool NoSignature => IsListed(_settings.BaseUriWithoutSignature, _settings.RoutingWithoutSignature);
    private bool NoVerify => IsListed(_settings.BaseUriWithoutVerify, _settings.RoutingWithoutVerify);

    /// <param name="transientXUID">A player id to sign with in place of the stored one.</param>
    public static ApiTransportRequest Post(
        string routing, RequestPayload requestPayload, IReadOnlyDictionary<string, string>? requestHeaders = null,
        string? transientXUID = null) =>
        new(routing, requestPayload, requestHeaders, transientXUID);

    public static ApiTransportRequest Get(
        string routing, IReadOnlyDictionary<string, string>? requestHeaders = null, string? transientXUID = null) =>
        new(routing, null, requestHeaders, transientXUID);

    /// <summary>Sends it when its turn has come. Cancelled only where the queue is dropped before that.</summary>
    public Task<ApiResult<T>> SendAsync<T>() where T : ResponsePayload =>
        ServerRequestQueue.Instance.Reserve(SendInTurn<T>);

    private async Task<ApiResult<T>> SendInTurn<T>() where T : ResponsePayload
    {
        for (var retries = 0; ; retries++)
        {
            var result = await Proceed<T>();
            // A refusal counts as answered too. This is set while the request still holds its
            // turn, because the next one sends it as x-lastsignature.
            if (result.WasAnswered && !NoSignature) Signer.LastSignature = _signature;
            if (retries >= _settings.MaxRetryCount || !MayRetry(result.Failure)) return result;
            // The wait doubles: a RetryInterval of 2 gives 2, 4, then 8 seconds, and a
            // MaxRetryCount of 3 allows four sendings. The queue stays held meanwhile.
            await Wait.Seconds(_settings.RetryInterval * Math.Pow(2, retries));
        }
    }

    /// <summary>
    /// Only ReadError sets HttpStatus, and not for 408 or 504. Refusals, unverified answers and
    /// exceptions therefore end the loop at once.
    /// </summary>
    private bool MayRetry(ApiFailure? failure) =>
        failure is { HttpStatus: > 0 } && !_settings.HttpStatusCodesWithoutRetry.Contains(failure.HttpStatus);

    private async Task<ApiResult<T>> Proceed<T>() where T : ResponsePayload
    {
        try
        {
            var request = Prepare();
            var verifier = NoVerify ? null : Signer;
            var (result, headers) = await World.Current.Outside.Run(() => Exchange<T>(request, verifier));
            if (headers is not null) TakeAnnouncements(headers);
            if (result.Failure is { Code: not 0 } failure)
                CrashlyticsLogger.Log($"[{failure.Kind}] Uri:{request.Address}, Code:{failure.Code}");
            return result;
        }
        catch (InvalidDataException e)
        {
            return ApiFailure.Unreadable(e.Message);
        }
        catch (Exception e)
        {
            // A missing server or signer ends here too, so the caller gets it as a failure and not
            // as an exception.
            return new ApiFailure(ClientServerError.UnExpected, Message: e.Message, Exception: e);
        }
    }

    private WebRequest Prepare()
    {
        var server = _baseUri ?? throw new InvalidOperationException("No game server is chosen before the sign-in");
        // Signing waits for the request's turn, as it needs the signature of the one answered
        // before. Later rounds skip it and so keep the message id and timestamp.
        if (_requestCount == 0) Sign();
        _headers["x-retry-count"] = (_requestCount++).ToString(CultureInfo.InvariantCulture);
        var address = new Uri(new Uri(server), _routing);
        return new WebRequest(address, _settings.Timeout) { Headers = new(_headers), Body = _body };
    }

    private void Sign()
    {
        foreach (var (name, value) in Signer.GenerateHeaderCollection(_transientXUID)) _headers.TryAdd(name, value);
        // Requests without a signature have their message id and timestamp by now, but get neither
        // of the signature headers.
        if (NoSignature) return;
        _signature = Signer.Sign(_headers, _body, _transientXUID);
        _headers["x-signature"] = string.IsNullOrEmpty(_signature) ? RequestSignature.None : _signature;
        _headers["x-lastsignature"] = string.IsNullOrEmpty(Signer.LastSignature) ? "l-none" : Signer.LastSignature;
    }

    /// <summary>Off the main thread. The answer's headers are only given where they can be believed.</summary>
    private async Task<(ApiResult<T>, IReadOnlyDictionary<string, string>?)> Exchange<T>(
        WebRequest request, SignatureProvider? verifier) where T : ResponsePayload
    {
        var answer = await request.SendAsync();
        if (answer.IsError) return (AnswerReader.ReadError(answer, _codec), null);
        // Without a verifier the left side is null, which doesn't equal false, so the answer is
        // read and its headers are taken.
        if (verifier?.Verify(answer.Headers, answer.Body) == false) return (AnswerReader.Unverified(answer), null);
        return (AnswerReader.Read<T>(answer, _codec), answer.Headers);
    }

    private void TakeAnnouncements(IReadOnlyDictionary<string, string> headers)
    {
        // The signature covers the body alone: a time that no date can hold must not stop the clock's readers.
        if (long.TryParse(headers.GetValueOrDefault("x-server-timestamp"), CultureInfo.InvariantCulture, out var time)
            && time is >= 0 and <= uint.MaxValue)
        {
            // With an uptime of 1,000 s, a time of 50,000 sets the offset to 49,000; ten seconds
            // later the clock reads 50,010.
            ServerTime.ResetServerTime(time);
        }
        if (headers.TryGetValue("x-asset-hash", out var assetHash)) AssetHashSetEvent.SetAssetHash(assetHash);
        // An empty value is passed over. The hash goes into the shared settings, so requests built
        // from them later carry it, unless the caller gave its own.
        if (headers.GetValueOrDefault("x-server-hash") is { Length: > 0 } hash)
            _settings.BaseRequestHeaders["x-server-hash"] = hash;
    }

    private bool IsListed(HashSet<string> servers, HashSet<string> routes) =>
        servers.Contains(_baseUri ?? "") || routes.Contains(_routing);
}
