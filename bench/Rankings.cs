using System.Diagnostics;
using Tarnel.Server.Routes;

namespace Tarnel.Bench;

/// <summary>Whether a page of a ranking costs the same however long the ranking is.</summary>
internal static class Rankings
{
    private const int Pages = 5000, Rounds = 15;

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        var (small, large) = (BoardOf(100), BoardOf(100_000));
        var rounds = Enumerable.Range(0, Rounds).Select(_ => (Small: Time(small), Large: Time(large))).ToList();
        yield return (
            "a page of a ranking of 100,000 against one of 100",
            rounds.Min(round => round.Large) / rounds.Min(round => round.Small), 2);
    }

    private static RankingBoard BoardOf(int count)
    {
        var random = new Random(count);
        return new(Enumerable.Range(1, count).Select(id => new RankingEntry
        {
            score = new() { totalScore = random.Next(200_000), userProfile = new() { userId = id } },
        }));
    }

    /// <summary>The dearest kind of page: the player's place must be found first.</summary>
    private static double Time(RankingBoard board)
    {
        var start = Stopwatch.GetTimestamp();
        for (var i = 0; i < Pages; i++) board.PageAround(1 + i % 100);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
