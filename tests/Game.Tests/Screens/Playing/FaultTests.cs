using System.Diagnostics;

namespace Tarnel.Tests.Screens;

/// <summary>Somebody plays the first hour, and one request of it goes wrong.</summary>
public sealed class FaultTests(ITestOutputHelper output) : IDisposable
{
    private readonly TemporaryFolder _folder = new();
    private readonly Dictionary<string, Visit> _calm = [];
    private readonly Dictionary<string, int> _outcomes = [];
    private readonly string[] _only = (Environment.GetEnvironmentVariable("FAULTS") ?? "").Split(", ");

    public void Dispose()
    {
        foreach (var visit in _calm.Values) visit.Dispose();
        _folder.Dispose();
    }

    [Fact]
    public void Gems_whose_delivery_is_not_told_are_in_the_purse_all_the_same()
    {
        var stretch = Stretch.All.Single(it => it.Name == "A pack from the store");
        Assert.Null(Try(stretch, new("/platform/submit", 1), Fault.AnswerLost));
    }

    /// <summary>
    /// Every request, and every way to go wrong: this takes half an hour. FAULTS="First draw" plays only that stretch,
    /// FAULTS="First draw, mission/gets, Killed" only that fault of it, and FAULTS_AT_ONCE=4 plays four games at once.
    /// </summary>
    [Fact(Explicit = true)]
    public void After_any_fault_the_player_finds_his_way_on_and_his_goods_add_up()
    {
        var atOnce = int.Parse(Environment.GetEnvironmentVariable("FAULTS_AT_ONCE") ?? "2");
        var (places, faults) = (0, 0);
        foreach (var stretch in Stretch.All.Where(stretch => stretch.Name.Contains(_only[0])))
        {
            var watch = Stopwatch.StartNew();
            var requests = CalmVisitOf(stretch).Places;
            output.WriteLine($"{stretch.Name}: {requests.Count} requests in {watch.Elapsed.TotalSeconds:0} s");
            var cases = requests.Where(IsWorthAFault)
                .SelectMany(place => Enum.GetValues<Fault>().Skip(1).Select(fault => (place, fault)))
                .Where(it => _only.Skip(1).All($"{it}".Contains)).ToList();
            (places, faults) = (places + cases.DistinctBy(it => it.place).Count(), faults + cases.Count);
            Parallel.ForEach(cases, new ParallelOptions { MaxDegreeOfParallelism = atOnce }, it =>
            {
                if (Try(stretch, it.place, it.fault) is { } trouble) output.WriteLine(trouble);
            });
        }
        var outcomes = _outcomes.Select(it => $"{it.Value} {it.Key}").DefaultIfEmpty("all is well");
        output.WriteLine($"{places} places, {faults} faults: {string.Join(", ", outcomes)}");
        Assert.Empty(_outcomes);
    }

    /// <summary>Of the download's 200 requests, which are all alike, a few are enough.</summary>
    private static bool IsWorthAFault(Place place, int number) =>
        !place.Path.StartsWith("/assets/") || number % 60 == 0;

    /// <summary>Played without a fault, after all that comes before it.</summary>
    private Visit CalmVisitOf(Stretch stretch)
    {
        if (_calm.TryGetValue(stretch.Name, out var known)) return known;
        var visit = new Visit(stretch, StartOf(stretch));
        visit.Play();
        Assert.Empty(visit.Disagreements);
        return _calm[stretch.Name] = visit;
    }

    /// <summary>A folder of its own, as the stretch before it has left it.</summary>
    private string StartOf(Stretch stretch)
    {
        var folder = Path.Combine(_folder.Path, Guid.NewGuid().ToString("N"));
        Directory.CreateDirectory(folder);
        if (stretch.After is { } before)
            Snapshot.Copy(CalmVisitOf(Stretch.All.Single(it => it.Name == before)).Folder, folder);
        return folder;
    }

    /// <summary>Tells what is wrong after it; null where all is well.</summary>
    private string? Try(Stretch stretch, Place place, Fault fault, int tries = 3)
    {
        var expected = CalmVisitOf(stretch).OfServer;
        var folder = StartOf(stretch);
        using var log = Log.Capture();
        using var visit = new Visit(stretch, folder, place, fault, expected);
        try
        {
            visit.Play();
            // On a busy machine a request at the stretch's edge may come before any are counted.
            if (!visit.HasFailed && tries > 1) return Try(stretch, place, fault, tries - 1);
            Assert.True(visit.HasFailed, "It has never come to that request");
            var wrong = WrongAfter(visit, stretch, expected);
            if (wrong is []) return null;
            var hasMore = wrong.Any(it => it.Count > it.Expected);
            return Tell(visit.Disagreements is not [] ? "untold" : hasMore ? "doubled" : "lost", wrong);
        }
        catch (Exception e)
        {
            return Tell("stuck", [e.Message, .. visit.Diary, .. log.Lines.TakeLast(8).Select(line => $"{line}")]);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }

        string Tell(string outcome, object[] details)
        {
            lock (_outcomes) _outcomes[outcome] = _outcomes.GetValueOrDefault(outcome) + 1;
            return string.Join("\n    ", [$"{stretch.Name}, {place.Path} {place.Nth}, {fault}: {outcome}", .. details]);
        }
    }

    private static Difference[] WrongAfter(Visit visit, Stretch stretch, Totals expected)
    {
        var differences = visit.OfServer.DifferencesFrom(expected);

        // The opening goes on without a quest that was cut off, which can be won later, with all that it gives.
        if (stretch.Goal is not null && differences.Any(it => it is { Count: 0 } && it.Kind.StartsWith("chapter ")))
            differences = [];
        return [.. visit.Disagreements, .. differences.Where(it => !stretch.MayDiffer(it.Kind))];
    }
}
