using System.Text.Json;
using Microsoft.AspNetCore.Http;

namespace Tarnel.Server.Http;

/// <summary>The maintenance notice: a file that may be written while the server runs. Without it all is open.</summary>
public sealed class Maintenance(string path, ServersFile servers, TimeProvider time, ServerSwitch server)
{
    private const int SecondsPerHour = 3600;

    private readonly MaintenanceChain _chain = new(servers.Maintenance);

    private long Now => time.GetUtcNow().ToUnixTimeSeconds();

    public async Task Serve(HttpContext context)
    {
        var notice = JsonSerializer.SerializeToUtf8Bytes(Read());
        _chain.Apply(notice);
        await context.Response.Body.WriteAsync(notice);
    }

    public bool Closed(string platformRegion, string player, string? version)
    {
        var notice = Read();
        return notice.Applies(MaintenanceResponse.AfterSignIn, Now, platformRegion, version)
            && !notice.LetsPass(player);
    }

    private MaintenanceResponse Read()
    {
        if (server.Condition == ServerCondition.Maintenance) return ForTwoHours();
        return File.Exists(path)
            ? JsonSerializer.Deserialize<MaintenanceResponse>(File.ReadAllText(path)) ?? new()
            : new();
    }

    private MaintenanceResponse ForTwoHours() => new()
    {
        enabled = MaintenanceResponse.BeforeSignIn,
        start = Now / SecondsPerHour * SecondsPerHour,
        end = (Now / SecondsPerHour + 2) * SecondsPerHour,
        cause = ["en:We are trimming the wicks.", "ja:ランプの芯を整えています。"],
    };
}
