using System.Collections;
using System.Text.Json;
using System.Text.Json.Nodes;
using Tarnel.Server.Players;

namespace Tarnel.Tests.Server;

public sealed class NewTotalsTests
{
    private const long Me = 100_000_001, Friend = 100_000_002;

    /// <summary>
    /// What clients keep from answer to answer. Parties and presents are fetched by the screens that show them.
    /// </summary>
    private static readonly string[] Kept =
    [
        nameof(Player.status), nameof(Player.gem), nameof(Player.items), nameof(Player.points),
        nameof(Player.characters), nameof(Player.memoryGems), nameof(Player.equipments), nameof(Player.weapons),
        nameof(Player.costumes), nameof(Player.titles), nameof(Player.stamps), nameof(Player.linkLevels),
        nameof(Player.weaponLevels), nameof(Player.missions), nameof(Player.bingoMissionSheets),
        nameof(Player.questChapters), nameof(Player.questEpisodeTickets), nameof(Player.lotteries),
        nameof(Player.exchanges), nameof(Player.abysses), nameof(Player.abyssTickets), nameof(Player.abyssCharacters),
        nameof(Player.eventReports),
    ];

    [Fact]
    public void Every_answer_tells_all_that_its_route_has_changed()
    {
        using var bench = new RouteBench();
        bench.AddVeteran(Me);
        bench.AddVeteran(Friend);
        var untold = new List<string>();
        foreach (var (route, request) in new HonestDay(bench, Me, Friend).Requests())
        {
            var before = bench.Look(Me)!;
            var outcome = bench.Try(Me, route, ApiJson.Write(request));
            var after = outcome.Players.Single(player => player.userId == Me);
            var told = Objects(JsonNode.Parse(outcome.Answer)).Select(row => row.ToJsonString()).ToHashSet();
            if (!route.StartsWith("debug/"))
                untold.AddRange(Kept.Where(kind => !Rows(after, kind).Except(Rows(before, kind)).All(told.Contains))
                    .Select(kind => $"{route}: {kind}"));
            foreach (var player in outcome.Players) bench.Keep(player);
        }
        Assert.Empty(untold);
    }

    private static IEnumerable<string> Rows(Player player, string kind) =>
        typeof(Player).GetField(kind)!.GetValue(player) is var value && value is IEnumerable rows
            ? rows.Cast<object>().Select(Write)
            : [Write(value!)];

    private static string Write(object row) =>
        JsonNode.Parse(JsonSerializer.SerializeToUtf8Bytes(row, ApiJson.Sparse))!.ToJsonString();

    private static IEnumerable<JsonNode> Objects(JsonNode? node) => node switch
    {
        JsonObject row => row.SelectMany(member => Objects(member.Value)).Prepend(row),
        JsonArray rows => rows.SelectMany(Objects),
        _ => [],
    };
}
