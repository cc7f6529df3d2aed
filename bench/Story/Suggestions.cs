/*
 * Plays the fights of the other roads at 0.85, 1 and 1.15 of the suggested power, prints the wins
 * by chapter and strength, and returns two counts with their bounds; the fights at 1 show only in
 * the printed lines.
 */
using System.Globalization;

namespace Tarnel.Bench.Story;

/// <summary>What is suggested beside the story is what it takes: on auto, much less loses and a little more wins.</summary>
internal static class Suggestions
{
    private const double Little = 0.85, Much = 1.15;

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        var fights = StoryFights.OfOtherRoadsAt(Little, 1, Much);
        foreach (var tries in fights.GroupBy(fight => fight.Chapter.Name))
        {
            var shares = tries.GroupBy(fight => fight.Strength).OrderBy(some => some.Key)
                .Select(some => string.Create(CultureInfo.InvariantCulture,
                    $"{some.Count(fight => fight.IsWon)} of {some.Count()} at {some.Key:0.00}"));
            Console.Error.WriteLine($"{tries.Key} {tries.First().Chapter.Power}: {string.Join(", ", shares)}");
        }
        // The patterns compare exactly, so they must use the same constants that were handed to
        // OfOtherRoadsAt.
        var (weak, strong) = (fights.Where(fight => fight.Strength is Little).ToList(),
            fights.Where(fight => fight.Strength is Much).ToList());
        // The bound is a whole-number quarter: 30 fights give 7.
        return
        [
            ($"of {weak.Count} fights beside the story, those won on auto with 0.85 of the suggested power",
                weak.Count(fight => fight.IsWon), weak.Count / 4),
            ("those lost with 1.15 of it", strong.Count(fight => !fight.IsWon), strong.Count / 4),
        ];
    }
}
