using System.Text.Json;
using Microsoft.AspNetCore.Http;

namespace Tarnel.Server.Http;

/// <summary>The maintenance notice: a file that may be written while the server runs. Without it all is open.</summary>
public sealed class Maintenance(string path, ServersFile servers, TimeProvider time)
{
    private readonly MaintenanceChain _chain = new(servers.Maintenance);

    public async Task Serve(HttpContext context)
    {
        var notice = JsonSerializer.SerializeToUtf8Bytes(Read());
        _chain.Apply(notice);
        await context.Response.Body.WriteAsync(notice);
    }

    public bool Closed(string platformRegion, string player, string? version)
    {
        var notice = Read();
        var now = time.GetUtcNow().ToUnixTimeSeconds();
        return notice.enabled > 0
            && (notice.start == 0 || now >= notice.start) && (notice.end == 0 || now <= notice.end)
            && (notice.region == "ALL" || notice.region == platformRegion)
            && !notice.pass.Contains(player) && !notice.pass_versions.Contains(version);
    }

    private Notice Read() => File.Exists(path) ? JsonSerializer.Deserialize<Notice>(File.ReadAllText(path)) ?? new() : new();

    /// <summary>Named as on the wire. Level 1 closes the game after sign-in, level 2 before it.</summary>
    private sealed record Notice
    {
        public int enabled { get; init; }
        public double start { get; init; }
        public double end { get; init; }
        public string region { get; init; } = "ALL";
        public string[] cause { get; init; } = [];
        public string[] pass { get; init; } = [];
        public string?[] pass_versions { get; init; } = [];
    }
}
