/*
 * Answers the platform's requests, each named by the end of its path. Serve has AnswerAsync read
 * the body, let Read check the device and its signature, and run the operation. Whatever is thrown
 * on the way becomes a PlatformFailure with a fitting status, so the caller gets JSON either way,
 * and Tell logs the outcome. Quick operations run under the database's lock; slow ones take it
 * themselves.
 */
using System.Net;
using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;
using PelkKestLib;
using Tarnel.Server.Hosting;

namespace Tarnel.Server.Platform;

/// <summary>The platform's server: checks which device asks, and has the operation of that name answer.</summary>
public sealed class PlatformApi(
    IEnumerable<Dictionary<string, PlatformOperation>> topics, Dictionary<string, SlowPlatformOperation> slow,
    Database database, ServersFile servers, GuestLimits limits, ServerLog log, TimeProvider time)
{
    /// <summary>
    /// Serve cuts this many characters off the path without comparing them, so it must only be
    /// given paths that start so.
    /// </summary>
    public const string Root = "/platform/";

    /// <summary>
    /// A missing or null value that the request's type doesn't allow throws a JsonException, which
    /// Read turns into a refusal. Without the web defaults, names are matched and written exactly
    /// as the members spell them.
    /// </summary>
    private static readonly JsonSerializerOptions Strict = new()
    {
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
    };

    /// <summary>
    /// Two topics with an operation of the same name make the constructor throw. A name that is
    /// also in "slow" runs as the slow one, which is looked up first.
    /// </summary>
    private readonly Dictionary<string, PlatformOperation> _operations =
        topics.SelectMany(topic => topic).ToDictionary();

    public async Task Serve(HttpContext context)
    {
        var name = context.Request.Path.Value![Root.Length..];
        object answer;
        try
        {
            answer = await AnswerAsync(name, context);
        }
        catch (PlatformRefusal refusal)
        {
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
            answer = PlatformFailure.Of(refusal.Code, refusal.Message);
        }
        catch (Refused refused) when (refused.Code == ErrorCode.CanNotSave)
        {
            context.Response.StatusCode = StatusCodes.Status507InsufficientStorage;
            answer = PlatformFailure.Of(PlatformFailure.CanNotSave, refused.Message);
        }
        catch (BadHttpRequestException)
        {
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
            answer = PlatformFailure.Of(PlatformCode.COMMON_INVALID_JSON, "The request can't be taken");
        }
        catch (Exception e)
        {
            // The log gets the whole exception, the caller only a fixed sentence.
            log.WriteRefusal($"platform {e.GetType()}", $"platform: {e}");
            context.Response.StatusCode = StatusCodes.Status500InternalServerError;
            answer = PlatformFailure.Of(PlatformCode.COMMON_INTERNAL_SERVER_ERROR, "The server failed");
        }
        // An ordinary answer becomes null here, which Tell logs as code 0.
        Tell(name, answer as PlatformFailure);
        await context.Response.WriteAsJsonAsync(answer, Strict);
    }

    private async Task<object> AnswerAsync(string name, HttpContext context)
    {
        // Comes before the body is read, so an unknown name costs no signature check.
        if (!_operations.ContainsKey(name) && !slow.ContainsKey(name))
            throw new PlatformRefusal(PlatformCode.COMMON_INVALID_HTTP_METHOD, "There is no such operation");
        using var received = new MemoryStream();
        await context.Request.Body.CopyToAsync(received);
        var guest = GuestLimits.GuestOf(context);
        var call = await limits.InTurn(guest, () => Read(received.ToArray(), name, guest));
        return slow.TryGetValue(name, out var operation)
            ? await operation(call)
            : await limits.InTurn(guest, () =>
            {
                // Held for the whole operation, so that what it looks up can't be changed by
                // another holder of the lock before it writes. This works because these operations
                // don't await.
                lock (database.Gate) return _operations[name](call);
            });
    }

    private void Tell(string name, PlatformFailure? failure)
    {
        // Only known names: others are whatever somebody sent.
        var route = _operations.ContainsKey(name) || slow.ContainsKey(name) ? $"platform/{name}" : "No such route";
        if (failure is null) log.Write($"{route} 0");
        else log.WriteRefusal($"{route} {failure.code}", $"{route} {failure.code}: {failure.description}");
    }

    private PlatformCall Read(byte[] body, string operation, IPAddress? guest)
    {
        try
        {
            var request = JsonSerializer.Deserialize<PlatformRequest>(body, Strict) ?? throw new JsonException();
            var (app, key, _) = request.device;
            // The application id and the secret have to fit the same region.
            if (!servers.Regions.Values.Any(region => region.AppId == app && request.device.IsFrom(region.AppSecret)))
                throw new PlatformRefusal(PlatformCode.COMMON_AUTHORIZE_APP_ERROR, "Unknown application");
            if (!request.IsSignedFor(operation))
                throw new PlatformRefusal(
                    PlatformCode.COMMON_INVALID_SIGNATURE, "The request is not signed by this device");
            // The arguments are JSON inside a text, parsed only once the signature has proved
            // right. Anything but an array, such as "{}" or "null", counts as unreadable.
            var arguments = JsonNode.Parse(request.arguments) as JsonArray ?? throw new JsonException();
            return new PlatformCall(app, key, arguments, time.GetUtcNow().ToUnixTimeSeconds(), guest);
        }
        catch (JsonException)
        {
            // The refusals thrown above aren't JsonExceptions, so they pass by this and keep their
            // own codes.
            throw new PlatformRefusal(PlatformCode.COMMON_INVALID_JSON, "The request can't be read");
        }
    }
}
