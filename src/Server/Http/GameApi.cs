using System.Diagnostics;
using System.Globalization;
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Microsoft.AspNetCore.Http;
using Tarnel.ApiSchema.Payload;
using Tarnel.Engine.Content;
using Tarnel.Rooms;
using Tarnel.Server.Assets;
using Tarnel.Server.Hosting;
using Tarnel.Server.Platform;
using Tarnel.Server.Players;
using Tarnel.Server.Rooms;
using Tarnel.Server.Routes;

namespace Tarnel.Server.Http;

/// <summary>
/// Takes the game's requests: checks who sends them, unpacks them, has their route answer, packs and signs.
/// </summary>
/// <param name="ofArrivals">For guests who come while others play: tables serve one operation at a time.</param>
public sealed class GameApi(
    ServersFile servers, LocalServerSettings settings, Maintenance maintenance, ServerSwitch server,
    PlatformAccounts platform, Transfers transfers, PlayerStore players, Masters master, Masters ofArrivals,
    AssetServer assets,
    Documents documents, RoomTickets roomTickets, RoomHub rooms, Offer[] offers, GuestLimits limits, ServerLog log,
    LocalServerOptions options)
{
    private const int BodyLimit = 1 << 20;
    private const int UnpackedLimit = 1 << 20;
    private const string SignInRoute = "api/user/client/id";
    private const string TransferRoute = "api/migration/name/gets";
    private const string DeletionRoute = "api/user/delete";

    private readonly RankingBoards _rankings = new(players.UserIds);
    private readonly MultiRooms _multiRooms =
        new(room => Array.ConvertAll(rooms.UsersIn(room), long.Parse), () => server.NextRoomNumber);

    private readonly GameBody _codec = new(new BodyChain(servers.Body));
    private readonly string _sharedKey = XORScrambler.Decoder.Decode(servers.SharedKey[0], servers.SharedKey[1]);
    private readonly AnswerSigner _signer = new(settings.SigningKey);

    public async Task Serve(HttpContext context)
    {
        var started = Stopwatch.GetTimestamp();
        var path = context.Request.Path.Value!.TrimStart('/');
        if (!HttpMethods.IsPost(context.Request.Method) || !IsServed(path, context))
        {
            // Only known names go into the log: others are whatever somebody sent.
            var isKnown = ApiRoutes.All.Any(route => route.Route.TrimStart('/') == path);
            var what = isKnown ? $"{path} is not served" : "No such route";
            log.WriteRefusal(what, what);
            await Fail(context, StatusCodes.Status404NotFound, ErrorCode.InvalidInputData, "There is no such route");
            return;
        }
        int code;
        string? why = null;
        try
        {
            (code, why) = await Serve(context, path);
        }
        catch (BadHttpRequestException e)
        {
            code = await Fail(context, e.StatusCode, ErrorCode.InvalidInputData, why = "The request can't be taken");
        }
        catch (Refused refused)
        {
            // Another version may check signatures otherwise, and so couldn't read why.
            code = await Fail(context, StatusCodes.Status426UpgradeRequired, refused.Code, why = refused.Message);
        }
        catch (Exception e)
        {
            log.WriteRefusal($"{path} {e.GetType()}", $"{path}: {e}");
            code =
                await Fail(context, StatusCodes.Status500InternalServerError, ErrorCode.Critical, "The server failed");
        }
        var line = $"{path} {code} {Stopwatch.GetElapsedTime(started).TotalMilliseconds:0.0} ms";
        if (why is null) log.Write(line);
        else log.WriteRefusal($"{path} {code}", $"{line}: {why}");
    }

    /// <summary>Answers the result code, and for a refusal why.</summary>
    private async Task<(int Code, string? Why)> Serve(HttpContext context, string path)
    {
        // The answer repeats it, and a header can't hold all that a client might send.
        var assetHash = context.Request.Headers["x-asset-hash"].ToString();
        if (assetHash.Any(letter => letter is < ' ' or > '~')) throw new BadHttpRequestException("A strange x-asset-hash");
        var guest = GuestLimits.GuestOf(context);
        if (guest is null || IsArrival(path, context.Request.Headers)) GuestLimits.AllowBody(context, BodyLimit);
        using var received = new MemoryStream();
        await context.Request.Body.CopyToAsync(received);
        var (code, why, body) = await limits.InTurn<(int, string?, byte[])>(guest, () =>
        {
            try
            {
                return (0, null, Pack(Answer(path, context.Request.Headers, received.ToArray(), guest is not null)));
            }
            catch (Refused refused) when (refused.Code != ErrorCode.AppVersionError)
            {
                var failed = new FailedResponsePayload { code = (int)refused.Code, message = refused.Message };
                return (failed.code, refused.Message, Pack(JsonSerializer.SerializeToUtf8Bytes(failed, ApiJson.Options)));
            }
        });
        var headers = context.Response.Headers;
        headers["x-signature"] = _signer.Sign(body);
        headers["x-server-timestamp"] = Now.ToString(CultureInfo.InvariantCulture);
        headers["x-asset-hash"] = assets.AnnouncedHash ?? assetHash;
        await Send(context, body);
        return (code, why);

        byte[] Pack(byte[] answer) => _codec.Pack(answer, CompressionLevel.Fastest);
    }

    /// <summary>Whether it may be one who brings his player along. Only who had the code has such an id.</summary>
    private bool IsArrival(string path, IHeaderDictionary headers) =>
        path == SignInRoute && platform.Find(PlayerIn(headers)) is not null;

    private static long PlayerIn(IHeaderDictionary headers) =>
        long.TryParse(headers["x-player-id"], NumberStyles.None, CultureInfo.InvariantCulture, out var id) ? id : 0;

    private byte[] Answer(string path, IHeaderDictionary headers, byte[] body, bool isGuest)
    {
        var signsIn = path == SignInRoute;
        var id = PlayerIn(headers);
        // A device that signs in, or looks at an account to take it over, knows only the platform's id.
        var byPlatformId = signsIn || path == TransferRoute;
        var account = (byPlatformId ? id : players.PlatformIdOf(id)) is { } platformId
            ? platform.Find(platformId)
            : null;
        // Whoever asks again, because he got no answer, has nobody left who could sign.
        if (account is null && path == DeletionRoute)
            return JsonSerializer.SerializeToUtf8Bytes(new Response.User.Delete(), ApiJson.Sparse);
        if (account is null || !KeysFor(path, account).Any(key => IsSignedBy(key, headers, body)))
            throw new Refused(ErrorCode.AuthorizationError, "The request is not signed by this player");
        if (path == TransferRoute)
            id = players.Find(account.Id) ?? throw new Refused(ErrorCode.UserNotFound, "The account has never played");
        CheckVersion(headers["x-client-version"]);
        if (isGuest && options.Content is BuiltInContent { BuildInfo: var own } && !own.FightsLike(headers["x-asset-hash"]))
            throw new Refused(ErrorCode.AppVersionError, "The guest's game has other stages or rules than this one");
        // Signing in stays open: the notice lets players in by the id that they get there.
        if (!signsIn
            && maintenance.Closed(servers.Regions[account.Region].PlatformRegion, $"{id}", headers["x-client-version"]))
            throw new Refused(ErrorCode.Maintenance, "The game is under maintenance");

        var request = Unpack(body);
        var (messageId, signedAt) = (NumberIn(headers, "x-msgid"), NumberIn(headers, "x-client-timestamp"));
        if (signsIn) return SignIn(account, messageId, signedAt, request.Span, isGuest);
        var operation = path == TransferRoute
            ? null
            : new Operation(
                messageId, SHA256.HashData([.. Encoding.UTF8.GetBytes(path), .. request.Span]), signedAt);
        return players.Run(id, operation, session =>
            Route.All[path].Answer(
                request.Span, new Call(session.Find(id)!, Now, session, master, options.Random)
                {
                    Documents = documents, Rankings = _rankings, RoomTickets = roomTickets,
                    MultiRooms = _multiRooms, Offers = offers,
                }));
    }

    private static long NumberIn(IHeaderDictionary headers, string name) =>
        long.TryParse(headers[name], NumberStyles.None, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new Refused(ErrorCode.InvalidInputData, $"The request has no {name}");

    private bool IsServed(string path, HttpContext context) => path.StartsWith("debug/", StringComparison.Ordinal)
        // Other machines come over TLS, also where something passes them on from this one.
        ? options.ServesDebugRoutes && Route.All.ContainsKey(path) && !context.Request.IsHttps
            && context.Connection.RemoteIpAddress is { } caller && System.Net.IPAddress.IsLoopback(caller)
        : path == SignInRoute || Route.All.ContainsKey(path);

    private string[] KeysFor(string path, PlatformAccount account) =>
        path == TransferRoute ? transfers.Claimants(account.Id, Now) : [account.PublicKey];

    private bool IsSignedBy(string publicKey, IHeaderDictionary headers, byte[] body)
    {
        var message = RequestSignature.Message(headers["x-player-id"]!, _sharedKey, name => headers[name], body);
        return DeviceKey.Verify(publicKey, message, headers["x-signature"].ToString());
    }

    private void CheckVersion(string? version)
    {
        if (!Version.TryParse(version, out var client) || client < settings.OldestClient
            || server.Condition == ServerCondition.Outdated)
            throw new Refused(ErrorCode.AppVersionError, "This version of the game is too old");
    }

    private ReadOnlyMemory<byte> Unpack(byte[] body)
    {
        try
        {
            return _codec.Unpack(body, UnpackedLimit);
        }
        catch (InvalidDataException e)
        {
            throw new Refused(ErrorCode.RequestFailedDecryptGameBody, e.Message);
        }
    }

    private byte[] SignIn(
        PlatformAccount account, long messageId, long signedAt, ReadOnlySpan<byte> request, bool isGuest)
    {
        // From the answer the client learns the time, so its next try holds.
        if (Math.Abs(signedAt - Now) > PlayerStore.ClocksDiffer)
            throw new Refused(ErrorCode.ClientTimeBadRequest, "The client's clock is wrong by more than a day");
        var signIn = Route.ReadWhole<SignInRequest>(request);
        if (signIn.x_uid != account.Id.ToString())
            throw new Refused(ErrorCode.UserInfoInvalidArgumentKestlibUserId, "The request names another player");
        var tables = isGuest ? ofArrivals : master;
        var isNew = false;
        var userId = players.SignIn(account.Id, messageId, Now, Create, isAhead: isGuest);
        if (isGuest && !isNew) WelcomeBack(userId, account.Region, signIn.traveller);
        return JsonSerializer.SerializeToUtf8Bytes(new Response.User.Client.Id { userId = userId }, ApiJson.Sparse);

        Player Create(long id)
        {
            isNew = true;
            return Arrival.Create(signIn.traveller, id, account.Region, Now, tables, options.Random, log.Write)
                ?? StartingAccount.Create(id, account.Region, Now, tables, options.Random, server.NewPlayers);
        }
    }

    /// <summary>Whom he brings this time is worked out while nobody waits, as when he first came.</summary>
    private void WelcomeBack(long userId, string region, JsonElement traveller)
    {
        var lastId = players.Change(userId, here =>
        {
            var call = CallOf(here);
            // Others were counted when they came.
            if (here.luggage is null) PaidElsewhere.Count(call);
            if (!Luggage.MayComeAnew(here, traveller, master)) return 0;
            // What he has earned on an earlier day, and not collected, becomes a present.
            _ = call.Missions.All;
            return here.lastOwnedId;
        });
        if (lastId == 0 || Arrival.Create(
            traveller, userId, region, Now, ofArrivals, options.Random, log.Write, lastId) is not { } anew) return;
        players.Change(userId, here =>
        {
            // Another device of his may have won something meanwhile, or this one knows an older state of his home.
            var isDue = here.lastOwnedId == lastId && anew.status.userRank!.exp >= here.status.userRank!.exp
                && Luggage.MayComeAnew(here, traveller, master);
            if (isDue) Luggage.Change(CallOf(here), anew);
            return isDue;
        });

        Call CallOf(Player here) => new(here, Now, new PlayerSession(_ => null), master, options.Random);
    }

    private long Now => options.Time.GetUtcNow().ToUnixTimeSeconds();

    /// <summary>An HTTP error: scrambled like any body, but unsigned.</summary>
    private async Task<int> Fail(HttpContext context, int status, ErrorCode code, string message)
    {
        if (context.Response.HasStarted) return (int)code;
        context.Response.Clear();
        context.Response.StatusCode = status;
        var text = JsonSerializer.SerializeToUtf8Bytes(
            new ServerErrorResponse { code = (int)code, message = message }, ApiJson.Options);
        await Send(context, _codec.Pack(text));
        return (int)code;
    }

    private static async Task Send(HttpContext context, byte[] body)
    {
        context.Response.ContentType = GameBody.ContentType;
        context.Response.ContentLength = body.Length;
        await context.Response.Body.WriteAsync(body);
    }

    /// <param name="traveller">Whom a guest brings from home, for where he has none yet or has won nothing.</param>
    private sealed record SignInRequest(string? x_uid, JsonElement traveller);
}
