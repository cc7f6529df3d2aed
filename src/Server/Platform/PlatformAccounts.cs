using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Microsoft.AspNetCore.Http;

namespace Tarnel.Server.Platform;

/// <summary>A player as the platform knows him, with the key that proves him.</summary>
public sealed record PlatformAccount(long Id, string Region, string PublicKey);

/// <summary>The platform's accounts. A device names itself by its public key: the first authorisation makes an account,
/// every later one finds it again. Each region's application has its own accounts.</summary>
public sealed class PlatformAccounts(Database database, ServersFile servers)
{
    /// <summary>Answers "platform/authorize" with the platform user id, or with one of the platform's error codes.</summary>
    public async Task Serve(HttpContext context)
    {
        try
        {
            var request = await context.Request.ReadFromJsonAsync<DeviceAuthorization>();
            if (request?.app_id is null || request.public_key is null || request.proof is null) throw new JsonException();
            if (Authorize(request) is { } id) await context.Response.WriteAsJsonAsync(new { x_uid = $"{id}", x_app_id = request.app_id });
            else await Fail(context, 10, "Unknown application");
        }
        catch (JsonException)
        {
            await Fail(context, 7, "The request can't be read");
        }
    }

    public PlatformAccount? Find(long platformId)
    {
        lock (database.Gate)
        {
            return database.Row("SELECT app_id, public_key FROM account WHERE platform_id = $1", platformId) is [string app, string key]
                ? new(platformId, servers.Regions.First(r => r.Value.AppId == app).Key, key)
                : null;
        }
    }

    long? Authorize(DeviceAuthorization request)
    {
        var region = servers.Regions.Values.FirstOrDefault(r => r.AppId == request.app_id);
        if (region is null || !request.IsFrom(region.AppSecret)) return null;
        // From the key itself: a device keeps its id even when this server has lost its data.
        var hash = SHA256.HashData(Encoding.UTF8.GetBytes(request.app_id + request.public_key));
        var id = BinaryPrimitives.ReadInt64BigEndian(hash) & long.MaxValue;
        lock (database.Gate)
        {
            database.Execute(
                "INSERT INTO account (platform_id, app_id, public_key) VALUES ($1, $2, $3) ON CONFLICT DO NOTHING",
                id, request.app_id, request.public_key);
        }
        return id;
    }

    private static Task Fail(HttpContext context, int code, string message)
    {
        context.Response.StatusCode = StatusCodes.Status400BadRequest;
        return context.Response.WriteAsJsonAsync(new { code, message });
    }
}
