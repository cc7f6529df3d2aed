using System.Diagnostics;

namespace Tarnel.Tests.Screens;

/// <summary>
/// Takes most of an hour, so it runs on demand: every request of a player's first hour goes wrong once in every way.
/// FAULTS="First draw" plays only that stretch, FAULTS="First draw, mission/gets, Killed" only that fault of it, and
/// FAULTS_AT_ONCE=4 so many games side by side.
/// </summary>
public sealed class FaultTests(ITestOutputHelper output) : IDisposable
{
    private readonly TemporaryFolder _snapshots = new();
    private readonly string[] _only = (Environment.GetEnvironmentVariable("FAULTS") ?? "").Split(", ");

    private static int AtOnce => int.Parse(Environment.GetEnvironmentVariable("FAULTS_AT_ONCE") ?? "2");

    public void Dispose() => _snapshots.Dispose();

    [Fact(Explicit = true)]
    public void After_any_fault_the_player_finds_his_way_on_and_his_goods_add_up()
    {
        var (tried, troubles) = (0, new List<string>());
        foreach (var stretch in Stretch.All.Where(IsNeeded))
        {
            var (start, watch) = (Prepare(stretch), Stopwatch.StartNew());
            using var calm = new Visit(stretch, CopyOf(start));
            try
            {
                calm.Play();
            }
            catch (Exception e)
            {
                troubles.Add($"{stretch.Name} can't be played: {e.Message}");
                output.WriteLine(troubles[^1]);
                continue;
            }
            Snapshot.Copy(calm.Folder, SnapshotOf(stretch.Name));
            output.WriteLine($"{stretch.Name}: {calm.Places.Count} requests, {watch.Elapsed.TotalSeconds:0.0} s");
            output.WriteLine(string.Join(", ", calm.Places.Where(IsWorthAFault).Select(it => it.Path)));
            if (calm.Disagreements is not []) output.WriteLine(string.Join('\n', calm.Disagreements));
            if (!stretch.Name.Contains(_only[0])) continue;

            var cases = calm.Places.Where(IsWorthAFault)
                .SelectMany(place => Enum.GetValues<Fault>().Skip(1).Select(fault => (place, fault)))
                .Where(it => _only.Skip(1).All($"{it}".Contains)).ToList();
            Parallel.ForEach(cases, new ParallelOptions { MaxDegreeOfParallelism = AtOnce }, it =>
            {
                var trouble = Try(stretch, start, it.place, it.fault, calm.OfServer);
                lock (troubles)
                {
                    tried++;
                    if (trouble is null) return;
                    troubles.Add(trouble);
                    output.WriteLine(trouble);
                }
            });
        }
        output.WriteLine($"{tried} faults; {troubles.Count} with trouble");
        Assert.Empty(troubles);
    }

    /// <summary>Of the download's 200 requests, which are all alike, a few are enough.</summary>
    private static bool IsWorthAFault(Place place, int number) => !place.Path.StartsWith("/assets/") || number % 60 == 0;

    private bool IsNeeded(Stretch stretch) => stretch.Name.Contains(_only[0])
        || Stretch.All.Any(next => next.After == stretch.Name && IsNeeded(next));

    private string? Try(Stretch stretch, string start, Place place, Fault fault, Totals expected)
    {
        using var log = Log.Capture();
        var folder = CopyOf(start);
        using var visit = new Visit(stretch, folder, place, fault, expected);
        string[] trouble;
        try
        {
            visit.Play();
            trouble = !visit.HasFailed ? ["not met"]
                :
                [
                    .. Missing(visit.OfServer.DifferencesFrom(expected)),
                    .. visit.Disagreements.Select(it => "client " + it),
                ];
        }
        catch (Exception e)
        {
            trouble = ["stuck: " + e.Message, .. visit.Diary.TakeLast(30), .. log.Lines.TakeLast(8).Select(it => $"{it}")];
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
        if (trouble is not [] && _only.Length > 1) trouble = [.. trouble, .. visit.Diary, .. visit.Places.Select(it => $"{it}")];
        return trouble is []
            ? null
            : string.Join("\n    ", trouble.Prepend($"{stretch.Name}, {place.Path} {place.Nth}, {fault}:"));

        // The opening goes on without a quest that was cut off, which can be won later, with all that it gives.
        IEnumerable<string> Missing(string[] differences) =>
            stretch.Goal is not null && differences.Any(it => it.StartsWith("chapter ") && it.EndsWith(": 0, not 1"))
                ? []
                : differences.Where(it => !stretch.MayDiffer(it));
    }

    private string Prepare(Stretch stretch)
    {
        if (stretch.After is { } before) return SnapshotOf(before);
        var start = SnapshotOf("Before " + stretch.Player);
        Directory.CreateDirectory(start);
        return start;
    }

    private string SnapshotOf(string name) => Path.Combine(_snapshots.Path, name);

    private string CopyOf(string folder)
    {
        var copy = Path.Combine(_snapshots.Path, "Visits", Guid.NewGuid().ToString("N"));
        Directory.CreateDirectory(copy);
        Snapshot.Copy(folder, copy);
        return copy;
    }
}
