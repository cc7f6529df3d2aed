/*
 * Signs a client in to the test server and exchanges packed, signed requests with it. A sign-in
 * runs in two steps: AuthorizeAsync gets the platform id, then SignInAsync sends that id to the
 * game server and keeps the player id that comes back. After that PostAsync joins Prepare, which
 * builds and signs a Wire, to SendAsync, which checks and unpacks the answer. A test can call the
 * two halves itself and alter the Wire between them. A refusal arrives as a ResultCode exception.
 */
using System.Net;
using System.Net.Http.Json;
using System.Text.Json.Nodes;
using PelkKestLib;
using Tarnel.ApiSchema.Payload;

namespace Tarnel.Tests.Server;

/// <summary>Plays a client on the wire. Its parts can be taken apart to send what no client would.</summary>
sealed class TestPlayer : HTTPComm.SignatureProvider, IDisposable
{
    /// <summary>
    /// Asked at each use instead of stored, because a restart of TestServer replaces its Settings
    /// and with them the server's address.
    /// </summary>
    private readonly Func<ServersFile> _settings;
    private readonly string? _invitation;
    private readonly HttpClient _http = new();
    private readonly DeviceKey _key;
    private readonly GameBody _codec;
    private string _xuid = "", _wyvxuid = "";

    /// <param name="settings">Where the server is now.</param>
    /// <param name="invitation">The secret in the code of another's server.</param>
    /// <param name="key">Of a device that others may have too; else a new one.</param>
    public TestPlayer(
        Func<ServersFile> settings, TimeProvider time, string? invitation = null, DeviceKey? key = null)
        : base(() => time.GetUtcNow().ToUnixTimeSeconds(), time)
    {
        (_settings, _invitation, _key) = (settings, invitation, key ?? DeviceKey.Create());
        // Built once from the settings at construction, unlike the addresses, so it stays the same
        // over restarts.
        _codec = new GameBody(new BodyChain(settings().Body));
    }

    public string AssetHash { get; set; } = "abc";
    public string PublicKey => _key.PublicKey;
    public RegionServers Region => _settings().Regions["EU"];

    /// <param name="invitation">Null knows the present one.</param>
    public static Task<TestPlayer> SignInAsync(TestServer server, string? invitation = null) =>
        SignInAsync(() => server.Settings, server.Time, invitation ?? server.HostCode?.Secret);

    /// <inheritdoc cref="TestPlayer(Func{ServersFile}, TimeProvider, string?)"/>
    public static async Task<TestPlayer> SignInAsync(
        Func<ServersFile> settings, TimeProvider time, string? invitation = null)
    {
        var player = new TestPlayer(settings, time, invitation);
        // The order matters: the sign-in puts the platform id from AuthorizeAsync into both its
        // body and its headers.
        await player.AuthorizeAsync();
        await player.SignInAsync();
        return player;
    }

    /// <summary>Gets the platform's user id, as the platform library does.</summary>
    public async Task AuthorizeAsync()
    {
        // The answer to "authorize" is dropped, but a failing status throws there, so "queryXuid"
        // is asked only after it succeeded.
        await AskPlatformAsync("authorize", "Test", _invitation);
        _wyvxuid = (string)(await AskPlatformAsync("queryXuid"))["x_uid"]!;
    }

    public async Task<JsonObject> AskPlatformAsync(string operation, params object?[] args)
    {
        var address = new Uri(new Uri(_settings().PlatformServers[Region.PlatformRegion]), operation);
        var answer = await _http.PostAsJsonAsync(
            address, PlatformRequest.Create(Region.AppId, Region.AppSecret, _key, operation, args));
        answer.EnsureSuccessStatusCode();
        return (await answer.Content.ReadFromJsonAsync<JsonObject>())!;
    }

    /// <summary>
    /// The text is the JSON literal, so the body carries "traveller":null.
    /// </summary>
    public Task SignInAsync() => SignInWithAsync("null");

    /// <param name="traveller">The JSON of the player whom he brings from home.</param>
    public async Task SignInWithAsync(string traveller)
    {
        // The traveller goes in unquoted and unescaped, so it must already be valid JSON.
        var body = $$"""{"x_uid":"{{_wyvxuid}}","traveller":{{traveller}}}""";
        var request = Prepare("api/user/client/id", new RawRequestPayload { body = body }, _wyvxuid);
        var answer = await SendAsync<Response.User.Client.Id>(request);
        // Reached only if SendAsync did not throw, so a refused sign-in leaves the former ids in
        // place.
        SetXUID(answer.userId.ToString(), _wyvxuid);
    }

    public Task<T> PostAsync<T>(RequestPayload payload) where T : ResponsePayload =>
        SendAsync<T>(Prepare<T>(payload));

    /// <summary>
    /// Finds the route by its response type; Single throws if no route, or more than one, has that
    /// type.
    /// </summary>
    public Wire Prepare<T>(RequestPayload payload) =>
        Prepare(ApiRoutes.All.Single(r => r.Response == typeof(T)).Route, payload);

    /// <param name="messageId">Null counts on.</param>
    public Wire Prepare(string route, RequestPayload payload, string? transientXUID = null, string? messageId = null)
    {
        // Writes into the caller's own payload object before it is serialised.
        payload.hdr = _settings().Hdr;
        var body = _codec.Pack(ApiJson.Write(payload));
        var headers = GenerateHeaderCollection(transientXUID);
        headers["x-client-version"] = Application.Version;
        headers["x-asset-hash"] = AssetHash;
        headers["x-msgid"] = messageId ?? headers["x-msgid"];
        // Comes last because the signature is made from the finished headers and body; a header
        // set later no longer fits it.
        headers["x-signature"] = Sign(headers, body, transientXUID) ?? RequestSignature.None;
        return new(route, headers, body);
    }

    /// <exception cref="ResultCode">The server answered with another code than 0.</exception>
    public async Task<T> SendAsync<T>(Wire request) where T : ResponsePayload
    {
        var answer = await SendAsync(request);
        // This status carries an error body that is read without a signature check, hence
        // isSigned: false. Other failing statuses throw HttpRequestException below.
        if (answer.StatusCode == HttpStatusCode.UpgradeRequired)
        {
            var error = await ReadErrorAsync(answer);
            throw new ResultCode((ErrorCode)error.code, error.message, isSigned: false);
        }
        answer.EnsureSuccessStatusCode();
        var body = await answer.Content.ReadAsByteArrayAsync();
        // The signature is checked over the body as received, so before unpacking.
        Assert.True(Verify(answer.Headers.ToDictionary(h => h.Key, h => h.Value.First()), body));
        var text = _codec.Unpack(body, int.MaxValue).ToArray();
        // Read first for its code alone; only with code 0 is the same text read as T.
        var failed = ApiJson.Read<FailedResponsePayload>(text);
        return failed.code == 0 ? ApiJson.Read<T>(text) : throw new ResultCode((ErrorCode)failed.code, failed.message);
    }

    /// <summary>
    /// Builds a new message each time, as HttpClient refuses to send one twice, so the same Wire
    /// can be repeated. The address is also looked up now, so a Wire prepared before a restart
    /// reaches the new server. The status is left to the caller.
    /// </summary>
    public Task<HttpResponseMessage> SendAsync(Wire request)
    {
        var message = new HttpRequestMessage(HttpMethod.Post, new Uri(new Uri(Region.Api), request.Route))
        {
            Content = new ByteArrayContent(request.Body),
        };
        foreach (var (name, value) in request.Headers) message.Headers.Add(name, value);
        // The server refuses a large body before it is sent; sending it anyway would race with the closing of the line.
        message.Headers.ExpectContinue = request.Body.Length > 1 << 20;
        return _http.SendAsync(message);
    }

    public async Task<ServerErrorResponse> ReadErrorAsync(HttpResponseMessage answer) =>
        ApiJson.Read<ServerErrorResponse>(
            _codec.Unpack(await answer.Content.ReadAsByteArrayAsync(), int.MaxValue).Span);

    public override byte[] AttackParameter() => _settings().SharedKey[0];
    public override byte[] DefenseParameter() => _settings().SharedKey[1];
    public override string ServerPublicKey() => _settings().PublicKey;
    public override string XUID() => _xuid;
    public override string WyvXUID() => _wyvxuid;
    public override void SetXUID(string xuid, string wyvxuid) => (_xuid, _wyvxuid) = (xuid, wyvxuid);
    public override string Sign(string message) => _key.Sign(message);

    /// <summary>
    /// Disposes the key even if it was handed in, so others who share it must be done with it
    /// first.
    /// </summary>
    public void Dispose()
    {
        _key.Dispose();
        _http.Dispose();
    }
}

/// <summary>A request as it goes over the wire.</summary>
sealed record Wire(string Route, Dictionary<string, string> Headers, byte[] Body);

sealed class ResultCode(ErrorCode code, string? message, bool isSigned = true) : Exception($"{code}: {message}")
{
    public ErrorCode Code { get; } = code;
    public bool IsSigned { get; } = isSigned;
}
