/*
 * Judges the story's last quest, both its last stage alone and the whole of it, by fights that
 * StoryFights plays for several kinds of player. Run sets wins, seconds and the largest blow
 * against bounds, of which those for wins and losses grow with the number of tries. Won picks one
 * kind of player out of a mixed list.
 */
namespace Tarnel.Bench.Story;

/// <summary>The last fight of the season is a long one, for somebody who looks at it.</summary>
internal static class LastBoss
{
    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        var alone = StoryFights.OfLastBoss(isLastStageOnly: true, Hands.Good, Hands.Average, Hands.Hasty, Hands.Blind);
        var quest = StoryFights.OfLastBoss(isLastStageOnly: false, Hands.Good, Hands.Auto);
        var (hasty, blind) = (StoryFights.TriesOf(Hands.Hasty), StoryFights.TriesOf(Hands.Blind));
        // Sorted, so that the ends are the shortest and the longest win. Without a win the array
        // still holds one NaN, which both values then show.
        var seconds = alone.Where(fight => fight is { Hands: Hands.Good, IsWon: true }).Select(fight => fight.Seconds)
            .DefaultIfEmpty(double.NaN).Order().ToArray();
        // By default the hasty player has 24 tries, and a distance of at most 24 / 6 = 4 from half
        // of them means 8 to 16 wins.
        return
        [
            ("the last boss alone, seconds for a good player, at most", seconds[^1], 240),
            ("seconds that his shortest fight is short of 150", Math.Max(0, 150 - seconds[0]), 0),
            ("the largest share of his life that one attack takes, %",
                100 * alone.Concat(quest).Max(fight => fight.LargestBlow), 10),
            ($"of {blind} tries with the same keys again and again, those won", Won(alone, Hands.Blind), blind / 3),
            ($"of {StoryFights.ManySeeds} by an average player, who looks, those lost",
                StoryFights.ManySeeds - Won(alone, Hands.Average), StoryFights.ManySeeds / 4),
            ($"of {hasty} by one who steps aside but never does what he is told, how far those won are from half",
                Math.Abs(Won(alone, Hands.Hasty) - hasty / 2.0), hasty / 6.0),
            ($"of {StoryFights.Seeds} tries at his quest, those lost by a good player",
                StoryFights.Seeds - Won(quest, Hands.Good), StoryFights.Seeds / 3),
            ("those won on auto", Won(quest, Hands.Auto), StoryFights.Seeds / 3),
        ];
    }

    private static int Won(IEnumerable<StoryFight> fights, Hands hands) =>
        fights.Count(fight => fight.IsWon && fight.Hands == hands);
}
