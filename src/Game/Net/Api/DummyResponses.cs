using System.Text.RegularExpressions;

namespace Tarnel;

/// <summary>Answers for playing without a server: one JSON document a route, in the content.</summary>
public sealed partial class DummyResponses(IContentSource content)
{
    private const string Prefix = "DummyResponse/Tarnel.ApiSchema.Payload.Response.";

    /// <summary>"api/quest/start" gives "Api.Quest.Start".</summary>
    public static string NameOf(string routing) =>
        WordStart().Replace(routing, start => start.Value.ToUpperInvariant().Replace('/', '.'));

    public static string AddressOf(string routing) => $"{Prefix}{NameOf(routing)}.json";

    public async Task<T> LoadAsync<T>(string routing, CancellationToken ct)
    {
        await Wait.Seconds(1, ct);
        var name = NameOf(routing);
        Log.Debug($"[ダミーサーバ] <color=lightblue>{name}</color>: {Prefix}{name}");
        return ApiJson.Read<T>(await content.ReadAsync(AddressOf(routing), ct));
    }

    [GeneratedRegex(@"(^\w|/\w)")]
    private static partial Regex WordStart();
}
