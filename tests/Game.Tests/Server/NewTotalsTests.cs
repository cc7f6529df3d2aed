/*
 * Finds routes whose answer leaves out something they changed. HonestDay supplies the requests;
 * for each, the player is read before and after, and rows that are new or different must stand
 * somewhere in the answer as the same JSON. Kept names the fields to compare, and Rows and Objects
 * bring both sides to a form that can be matched. Players are put back after each request, so
 * later ones build on it.
 */
using System.Collections;
using System.Text.Json;
using System.Text.Json.Nodes;
using Tarnel.Server.Players;

namespace Tarnel.Tests.Server;

public sealed class NewTotalsTests
{
    private const long Me = 100_000_001, Friend = 100_000_002;

    /// <summary>What of a player no answer needs to tell when it changes. All else clients keep from answer to answer.</summary>
    private static readonly string[] Untold =
    [
        // The server's own notes.
        nameof(Player.userId), nameof(Player.region), nameof(Player.language), nameof(Player.openQuest),
        nameof(Player.lostQuest), nameof(Player.questMembers), nameof(Player.questDay), nameof(Player.companions),
        nameof(Player.supportedOn), nameof(Player.social), nameof(Player.abyssDay), nameof(Player.abyssClears),
        nameof(Player.missionDay), nameof(Player.earnedPoints), nameof(Player.hadTransferCode), nameof(Player.day),
        nameof(Player.pastDays), nameof(Player.everOwned), nameof(Player.hasFirstPrize), nameof(Player.store),
        nameof(Player.lastOwnedId), nameof(Player.rankSpan), nameof(Player.hasChosenFellows),
        // Screens fetch these when they show them.
        nameof(Player.parties), nameof(Player.multiParties), nameof(Player.rankingParties), nameof(Player.gifts),
        nameof(Player.friendUserIds), nameof(Player.rankingEntries),
    ];

    /// <summary>
    /// Taken from the type by reflection, so a new public field of Player is checked unless it is
    /// named in Untold.
    /// </summary>
    private static readonly string[] Kept =
        [.. typeof(Player).GetFields().Select(field => field.Name).Except(Untold)];

    [Fact]
    public void Every_answer_tells_all_that_its_route_has_changed()
    {
        using var bench = new RouteBench();
        bench.AddVeteran(Me);
        bench.AddVeteran(Friend);
        var missing = new List<string>();
        foreach (var (route, request) in new HonestDay(bench, Me, Friend).Requests())
        {
            var before = bench.Look(Me)!;
            var outcome = bench.Try(Me, route, ApiJson.Write(request));
            var after = outcome.Players.Single(player => player.userId == Me);
            var told = Objects(JsonNode.Parse(outcome.Answer)).Select(row => row.ToJsonString()).ToHashSet();
            // An item that goes from 3 to 4 must be told as its whole new row. Rows that vanish
            // aren't looked for, and debug routes run but aren't checked.
            if (!route.StartsWith("debug/"))
                missing.AddRange(Kept.Where(kind => !Rows(after, kind).Except(Rows(before, kind)).All(told.Contains))
                    .Select(kind => $"{route}: {kind}"));
            foreach (var player in outcome.Players) bench.Keep(player);
        }
        Assert.Empty(missing);
    }

    private static IEnumerable<string> Rows(Player player, string kind) =>
        typeof(Player).GetField(kind)!.GetValue(player) switch
        {
            null => [],
            IEnumerable rows => rows.Cast<object>().Select(Write),
            var row => [Write(row)],
        };

    /// <summary>
    /// Parsed and written again so that spacing and escapes match the answer's rows, which go the
    /// same way.
    /// </summary>
    private static string Write(object row) =>
        JsonNode.Parse(JsonSerializer.SerializeToUtf8Bytes(row, ApiJson.Sparse))!.ToJsonString();

    /// <summary>
    /// Yields objects at any depth, outer before inner. Plain values are dropped, so a changed
    /// field is found only if its rows are objects.
    /// </summary>
    private static IEnumerable<JsonNode> Objects(JsonNode? node) => node switch
    {
        JsonObject row => row.SelectMany(member => Objects(member.Value)).Prepend(row),
        JsonArray rows => rows.SelectMany(Objects),
        _ => [],
    };
}
