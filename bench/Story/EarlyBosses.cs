/*
 * Plays two early quests through StoryFights, one with Hands.Good and one with Hands.OneKey, and
 * turns the fights into named values, each with its bound.
 */
using Tarnel.Master;

namespace Tarnel.Bench.Story;

/// <summary>The first boss is worth an entrance, and the one who ends the second episode asks for more than one key.</summary>
internal static class EarlyBosses
{
    private const string First = "1-4", Second = "2-5";

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        var fights = StoryFights.OfQuests(
            (First, Hands.Good, StoryFights.SeedsForGoals), (Second, Hands.OneKey, StoryFights.ManySeeds));
        // Only in a won fight is the last stage fought to its end. Without a win the average is
        // NaN, and so is the shortfall from 33, since Math.Max passes NaN on.
        var seconds = fights.Where(fight => fight is { Hands: Hands.Good, IsWon: true }).Select(fight => fight.Stages[^1])
            .DefaultIfEmpty(double.NaN).Average();
        var blind = fights.Where(fight => fight.Hands == Hands.OneKey).ToList();
        // A lower limit is told as a shortfall: 30 seconds give 3 against a bound of 0.
        return
        [
            ("seconds that the first boss lasts a good player, on average", seconds, 50),
            ("and those that it is short of 33", Math.Max(0, 33 - seconds), 0),
            ("seconds for which no blow hurts it, at most",
                fights.Where(fight => fight.Hands == Hands.Good).Max(fight => fight.BossHeld), 2.5),
            ($"of {blind.Count} tries at Old Drowse with the attack key alone, those won with rank S",
                blind.Count(fight => fight.Rank == QuestTimeRank.RankS), blind.Count / 12),
            ("seconds for which he then does no harm at most", blind.Max(fight => fight.BossHarmless), 28),
        ];
    }
}
