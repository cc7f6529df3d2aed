using System.Text.Json;
using HTTPComm;
using Tarnel.Engine.Content;
using Tarnel.Master;
using Tarnel.Server;
using Tarnel.Server.Players;
using Tarnel.Server.Routes;
using Tarnel.Server.Rules;

namespace Tarnel.Bench;

/// <summary>Whether the routes about other players stay as quick on a crowded server.</summary>
internal static class Friends
{
    private const long FirstId = 100_000_001, Now = 1_900_000_000;
    private const int FriendCount = 20;

    private static readonly string[] Paths =
        ["api/friend/gets", "api/friend/search", "api/friend/recommend", "api/quest/supporter/gets"];

    private static readonly string[] Crowds =
        ["api/friend/recommend", "api/friend/near", "api/quest/event/ranking/list"];

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        // The first run only warms the code up.
        var (_, few, many) = (Measure(100), Measure(100), Measure(10_000));
        return Paths.Select((path, i) => ($"{path} among 10,000 players, against 100", many[i] / few[i], 2.0))
            .Concat(Crowds.Select(path =>
                ($"{path}, the first since the start, among 30 who own much, ms", AmongTheRich(path), 50.0)));
    }

    private static double[] Measure(int players)
    {
        using var folder = new TemporaryFolder();
        using var content = new BuiltInContent(ContentFolder.OfProgram());
        var settings = TableSettings.Load(Path.Combine(AppContext.BaseDirectory, "settings"));
        var (master, documents) = (Masters.OpenedOnDemand(new TableReader(content, settings)), new Documents(content));
        using var database = new Database(Path.Combine(folder.Path, "server.db"));
        Fill(database, master, players);
        var store =
            new PlayerStore(database, id => documents.StandIns.First(one => one.userId == id).Create(master, Now));
        var request = JsonSerializer.SerializeToUtf8Bytes(new { targetUserId = FirstId + players - 1 });
        var number = 0;
        return [.. Paths.Select(path => Timing.BestOf(100, () => store.Run(FirstId, new(++number, [], Now), session =>
            Route.All[path].Answer(
                request,
                new Call(session.Find(FirstId)!, Now, session, master, new Random(1)) { Documents = documents }))))];
    }

    /// <summary>Milliseconds for which nobody else is answered.</summary>
    private static double AmongTheRich(string path)
    {
        const int Players = 30, Pieces = 500;
        using var folder = new TemporaryFolder();
        using var content = new BuiltInContent(ContentFolder.OfProgram());
        var settings = TableSettings.Load(Path.Combine(AppContext.BaseDirectory, "settings"));
        var (master, documents) = (Masters.OpenedOnDemand(new TableReader(content, settings)), new Documents(content));
        using var database = new Database(Path.Combine(folder.Path, "server.db"));
        var rich = StartingAccount.Create(FirstId, "EU", Now, master, new Random(1), PlayerStart.Veteran);
        rich.equipments = [.. Enumerable.Range(1, Pieces)
            .Select(id => rich.equipments[id % rich.equipments.Count] with { equipmentId = $"{id}" })];
        database.Transact(() =>
        {
            for (; rich.userId < FirstId + Players; rich.userId++)
            {
                database.Execute("INSERT INTO player (user_id, platform_id, document) VALUES ($1, $1, $2)",
                    rich.userId, JsonSerializer.SerializeToUtf8Bytes(rich, ApiJson.Sparse));
            }
        });
        var request = JsonSerializer.SerializeToUtf8Bytes(new { masterEventId = 4200 });
        return Timing.BestOf(10, () =>
        {
            var store = new PlayerStore(database, id => documents.StandIns.First(one => one.userId == id).Create(master, Now));
            store.Run(FirstId, null, session => Route.All[path].Answer(
                request, new Call(session.Find(FirstId)!, Now, session, master, new Random(1))
                {
                    Documents = documents, Rankings = new(store.UserIds),
                }));
        });
    }

    private static void Fill(Database database, Masters master, int players) => database.Transact(() =>
    {
        var player = new StandIn(FirstId, "Abel", 1, 600210201001, 800001).Create(master, Now);
        player.friendUserIds = [.. Enumerable.Range(1, FriendCount).Select(i => FirstId + i)];
        for (; player.userId < FirstId + players; player.userId++)
        {
            database.Execute(
                "INSERT INTO player (user_id, platform_id, document) VALUES ($1, $1, $2)",
                player.userId, JsonSerializer.SerializeToUtf8Bytes(player, ApiJson.Sparse));
        }
    });
}
