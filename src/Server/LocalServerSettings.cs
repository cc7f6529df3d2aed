using System.Text.Json;

namespace Tarnel.Server;

/// <summary>What only the game server may know: "settings/local-server.json".</summary>
/// <param name="Port">Where the server listens when it runs alone.</param>
/// <param name="HostingPort">Where it listens for other machines.</param>
/// <param name="SigningKey">The private half of the key that clients verify answers with.</param>
/// <param name="OldestClient">Older clients are told to update.</param>
public sealed record LocalServerSettings(int Port, int HostingPort, string SigningKey, Version OldestClient)
{
    public static LocalServerSettings Load(string directory)
    {
        var path = Path.Combine(directory, "local-server.json");
        return JsonSerializer.Deserialize<LocalServerSettings>(File.ReadAllText(path), JsonSerializerOptions.Web)
            ?? throw new InvalidDataException($"{path} is empty");
    }
}
