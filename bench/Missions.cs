/*
 * Times how long it takes to count one cleared quest towards 1,000 missions and to list the
 * result. ManyMissions stands before the shipped content and answers for the mission table with
 * one of its own, passing other addresses on. Run loads the masters through it once, then has a
 * new MissionCounter count for the same player in each timed round.
 */
using Tarnel.Engine;
using Tarnel.Engine.Content;
using Tarnel.Engine.Injection;
using Tarnel.Master;
using Tarnel.Master.Writing;
using Tarnel.Server.Players;
using Tarnel.Server.Rules;

namespace Tarnel.Bench;

/// <summary>What a route pays for counting one deed and naming the missions in its answer.</summary>
internal static class Missions
{
    private const int Count = 1000;

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        using var world = new World();
        using var container = new Container();
        var settings = TableSettings.Load(Path.Combine(AppContext.BaseDirectory, "settings"));
        container.BindInstance<IContentSource>(new ManyMissions(ContentFolder.OfProgram(), settings));
        container.BindInstance(settings);
        container.Install<MasterAssetLoaderInstaller>();
        var masters = container.Resolve<Masters>();
        masters.Load().GetAwaiter().GetResult();

        // One player serves all rounds, so progress adds up. The missions ask for int.MaxValue,
        // which 500 rounds come nowhere near, so none is completed on the way.
        var player = new Player();
        var time = Timing.BestOf(500, () =>
        {
            var counter = new MissionCounter(
                player, masters, new(masters, "EU", now: 1_900_000_000), new(player, masters, 1_900_000_000, new()), today: 1);
            // The 7 is also in the "3,5,7" that every second mission has as its condition.
            counter.Count(MissionType.QuestClear, 1, 7);
            // Read only for its cost, since naming the missions belongs to what a route pays.
            _ = counter.All;
        });
        // Without this, a table that never reached the counter would pass as a very fast result.
        if (player.missions.Count != Count) throw new InvalidOperationException("The missions were not opened");
        return [($"counting towards {Count} missions, ms", time, 1)];
    }

    /// <summary>
    /// The shipped tables, but for missions that all count cleared quests, half of them of some episodes.
    /// </summary>
    private sealed class ManyMissions(IContentSource others, TableSettings settings) : IContentSource
    {
        public Task<byte[]> ReadAsync(string address, CancellationToken cancellation = default)
        {
            // Only the address of the mission table is answered here; the rest must come from the
            // shipped content, or the masters couldn't load.
            if (address != MasterAddressableAssetAddressResolver.ToAddress(nameof(MasterMission)))
                return others.ReadAsync(address, cancellation);
            var rows = Enumerable.Range(1, Count).Select(i => new Dictionary<string, object>
            {
                ["MasterMissionId"] = (long)i, ["MissionCategory"] = MissionCategory.Normal,
                ["MissionType"] = MissionType.QuestClear, ["ConditionValueN"] = int.MaxValue,
                ["ConditionValueA"] = i % 2 == 0 ? "" : "3,5,7",
            });
            // Encrypted with the password from the same settings that the container holds, as the
            // loader expects of a table.
            var table = TableWriter.Write(Master.MasterTables.All[nameof(MasterMission)], [.. rows]);
            return Task.FromResult(Cryptograph.Encrypt(table, settings.TablePassword));
        }
    }
}
