using System.Text.Json;
using System.Text.Json.Nodes;

namespace HTTPComm;

/// <summary>Where the servers of each region are and how to talk to them: "settings/servers.json".</summary>
public sealed record ServersFile
{
    /// <summary>Goes into every request body as "hdr".</summary>
    public required string Hdr { get; init; }
    public required ChainConstants Body { get; init; }
    public required ChainConstants Maintenance { get; init; }

    /// <summary>Two halves, 16 bytes each; joined they give the secret that request signatures include.</summary>
    public required byte[][] SharedKey { get; init; }

    /// <summary>Two halves of the value that the platform library gets as "ksrle".</summary>
    public required byte[][] AppScramble { get; init; }

    /// <summary>The game server's RSA key: its private half stands in the server's own settings only.</summary>
    public required string PublicKey { get; init; }

    /// <summary>By region code: "JP", "AP", "US", "EU".</summary>
    public required Dictionary<string, RegionServers> Regions { get; init; }

    /// <summary>The platform library's servers, by platform region code.</summary>
    public required Dictionary<string, string> PlatformServers { get; init; }

    public required PageAddresses Pages { get; init; }

    /// <summary>Reads the file. Members of <paramref name="overridingPath"/>, where that file exists, replace those of
    /// the same name; "{local}" in addresses becomes <paramref name="localServer"/>.</summary>
    public static ServersFile Load(string path, Uri localServer, string? overridingPath = null)
    {
        var values = Parse(path, localServer);
        if (overridingPath is not null && File.Exists(overridingPath))
        {
            Merge(values, Parse(overridingPath, localServer));
        }
        return values.Deserialize<ServersFile>(JsonSerializerOptions.Web)
            ?? throw new InvalidDataException($"{path} is empty");
    }

    private static JsonObject Parse(string path, Uri localServer)
    {
        try
        {
            return JsonNode.Parse(File.ReadAllText(path).Replace("{local}", localServer.AbsoluteUri))!.AsObject();
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            throw new InvalidDataException($"{path}: {e.Message}", e);
        }
    }

    private static void Merge(JsonObject into, JsonObject from)
    {
        foreach (var (name, value) in from.ToArray())
        {
            if (value is JsonObject inner && into[name] is JsonObject outer) Merge(outer, inner);
            else into[name] = value?.DeepClone();
        }
    }
}

/// <summary>The platform region differs from the region where two regions share a platform server.</summary>
public sealed record RegionServers(
    string AppId, string AppSecret, string PlatformRegion, string Api, string Maintenance, string Assets, string Web);

/// <summary>Pages outside the game, by language or region code; "" is the one for every other code.</summary>
public sealed record PageAddresses(
    Dictionary<string, string> Faq, Dictionary<string, string> Privacy, Dictionary<string, string> Contact,
    string MailMagazine, string ProfileMaker, string Store);
