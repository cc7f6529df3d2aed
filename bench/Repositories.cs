/*
 * Compares a minimal repository over generated records with a plain dictionary, and updates among
 * 100 models with updates among 100,000. The first three figures come from the least times of many
 * alternating rounds, mostly as ratios, which depend less on the machine. The last one times the
 * loading of the real master tables.
 */
using Tarnel.Engine;
using Tarnel.Master;
using Tarnel.Repositories;

namespace Tarnel.Bench;

/// <summary>What a repository adds to the dictionary that it is, and that a change doesn't grow with it.</summary>
internal static class Repositories
{
    private const int Updates = 2000;

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        var things = Things(10_000);
        var repository = new ThingRepository(things);
        var (small, large) = (Watched(100), Watched(100_000));

        // In turns, until all is compiled for good.
        var (load, fill, few, many) = (double.MaxValue, double.MaxValue, double.MaxValue, double.MaxValue);
        for (var i = 0; i < 200; i++)
        {
            load = Math.Min(load, Timing.BestOf(2, () =>
            {
                // Emptied first, so that each round loads all 10,000 models anew.
                repository.Reset();
                repository.LoadAsync();
            }));
            fill = Math.Min(fill, Timing.BestOf(2, () => _ = things.ToDictionary(thing => thing.Id)));
            few = Math.Min(few, Timing.BestOf(2, () => Update(small)));
            many = Math.Min(many, Timing.BestOf(2, () => Update(large)));
        }
        yield return ("load of 10,000 models / filling a dictionary", load / fill, 3);
        yield return ("update among 100,000 models / among 100", many / few, 1.5);
        // Milliseconds for 2,000 updates become microseconds for one: 4 ms would give 2.
        yield return ("one update with both events, microseconds", many * 1000 / Updates, 5);
        yield return ("opening every master table, ms", OpenAllTables(), 100);
    }

    private static double OpenAllTables()
    {
        using var world = new World();
        using var container = MasterTables.ShippedTables();
        var masters = container.Resolve<Masters>();
        return Timing.BestOf(5, () =>
        {
            // Without unloading, later rounds would find the tables already open.
            masters.UnloadTables();
            masters.Load().GetAwaiter().GetResult();
        });
    }

    private static Thing[] Things(int count) => [.. Enumerable.Range(0, count).Select(id => new Thing(id))];

    private static ThingRepository Watched(int count)
    {
        var repository = new ThingRepository(Things(count));
        // Empty handlers, so that an update includes the cost of raising both events.
        repository.OnModelUpdate += (_, _) => { };
        repository.OnModelsUpdate += (_, _) => { };
        repository.LoadAsync();
        return repository;
    }

    private static void Update(ThingRepository repository)
    {
        // The ids 0 to 99 exist in the small and the large repository alike, so each update
        // replaces a model and neither grows.
        for (var i = 0; i < Updates; i++) repository.UpdateDataAsync(new Thing(i % 100));
    }

    private sealed record Thing(long Id);

    private sealed class ThingRepository(Thing[] things) : LocalRepository<long, Thing, Thing>
    {
        /// <summary>
        /// Already completed, so preparing gives the load nothing to wait for.
        /// </summary>
        protected override Task<bool> PrepareAsync() => Task.FromResult(true);
        protected override IEnumerable<Thing> Rows() => things;
        protected override Thing Build(Thing row) => row;
        protected override long KeyOf(Thing model) => model.Id;
    }
}
