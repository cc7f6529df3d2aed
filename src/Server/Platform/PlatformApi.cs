using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;
using PelkKestLib;

namespace Tarnel.Server.Platform;

/// <summary>The platform's server: checks which device asks, and has the operation of that name answer.</summary>
/// <param name="slow">Operations that take the database's lock themselves, and only for a part of their work.</param>
public sealed class PlatformApi(
    IEnumerable<Dictionary<string, PlatformOperation>> topics, Dictionary<string, PlatformOperation> slow,
    Database database, ServersFile servers, LocalServerOptions options)
{
    public const string Root = "/platform/";

    private static readonly JsonSerializerOptions Strict = new()
    {
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
    };

    private readonly Dictionary<string, PlatformOperation> _operations =
        topics.SelectMany(topic => topic).ToDictionary();

    public async Task Serve(HttpContext context)
    {
        var name = context.Request.Path.Value![Root.Length..];
        object answer;
        try
        {
            var operation = _operations.GetValueOrDefault(name) ?? slow.GetValueOrDefault(name)
                ?? throw new PlatformRefusal(PlatformCode.COMMON_INVALID_HTTP_METHOD, "There is no such operation");
            var call = await Read(context.Request, name);
            if (slow.ContainsKey(name)) answer = operation(call);
            else lock (database.Gate) answer = operation(call);
        }
        catch (PlatformRefusal refusal)
        {
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
            answer = PlatformFailure.Of(refusal.Code, refusal.Message);
        }
        catch (Exception e)
        {
            options.Log($"platform: {e}");
            context.Response.StatusCode = StatusCodes.Status500InternalServerError;
            answer = PlatformFailure.Of(PlatformCode.COMMON_INTERNAL_SERVER_ERROR, "The server failed");
        }
        var code = (answer as PlatformFailure)?.code ?? "0";
        options.Log(_operations.ContainsKey(name) || slow.ContainsKey(name) ? $"platform/{name} {code}" : "No such route");
        await context.Response.WriteAsJsonAsync(answer, Strict);
    }

    private async Task<PlatformCall> Read(HttpRequest http, string operation)
    {
        try
        {
            var request = await JsonSerializer.DeserializeAsync<PlatformRequest>(http.Body, Strict)
                ?? throw new JsonException();
            var (app, key, _) = request.device;
            if (!servers.Regions.Values.Any(region => region.AppId == app && request.device.IsFrom(region.AppSecret)))
                throw new PlatformRefusal(PlatformCode.COMMON_AUTHORIZE_APP_ERROR, "Unknown application");
            if (!request.IsSignedFor(operation))
                throw new PlatformRefusal(
                    PlatformCode.COMMON_INVALID_SIGNATURE, "The request is not signed by this device");
            var arguments = JsonNode.Parse(request.arguments) as JsonArray ?? throw new JsonException();
            var guest = http.IsHttps ? http.HttpContext.Connection.RemoteIpAddress : null;
            return new PlatformCall(app, key, arguments, options.Time.GetUtcNow().ToUnixTimeSeconds(), guest);
        }
        catch (Exception e) when (e is JsonException or BadHttpRequestException)
        {
            throw new PlatformRefusal(PlatformCode.COMMON_INVALID_JSON, "The request can't be read");
        }
    }
}
