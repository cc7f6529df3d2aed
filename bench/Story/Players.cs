/*
 * Measures how much the battles depend on who plays, be it nobody, auto, a novice or a good
 * player, and also what talents add and how hard announced blows hit. Each class has a Run that
 * takes its fights from StoryFights and returns named values with their bounds. Fights from Of and
 * OfFreshPartiesAtBosses are kept there, so several classes look at the same ones and only the
 * first waits for them; the others are played at each call. They are kept in a plain dictionary,
 * so one Run should end before the next begins.
 */
namespace Tarnel.Bench.Story;

/// <summary>The player is missed: a party that is left to itself wins little.</summary>
internal static class NobodyPlays
{
    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        var (fights, bosses) = (StoryFights.Of(Hands.Nobody), StoryFights.OfFreshPartiesAtBosses());
        // Whole-number division drops the fraction: 100 battles allow 15 wins.
        return
        [
            ($"of {fights.Count} battles of the story, those won with nobody playing",
                fights.Count(fight => fight.IsWon), fights.Count * 6 / 39),
            ($"of {bosses.Count} stages with a boss, those so won by a fresh party",
                bosses.Count(boss => boss.IsWon), 0),
        ];
    }
}

/// <summary>Who comes out of the opening is wanted at once, and is neither hurried nor held up.</summary>
internal static class FirstQuests
{
    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        var (good, nobody, novices) =
            (StoryFights.Of(Hands.Good), StoryFights.Of(Hands.Nobody), StoryFights.OfNovices());
        var (seconds, alone) = (Of(good, "1-2").Select(fight => fight.Seconds).ToList(), Of(nobody, "1-3").ToList());
        // Dividing 45 by the shortest time turns a lower limit into an upper one: 60 seconds give
        // 0.75, while 30 give 1.5 and exceed 1. A quest with a single stage shows no second one
        // even when won, so the last value looks at IsWon too.
        return
        [
            ("seconds of fighting that the first quest takes a good player at most", seconds.Max(), 90),
            ("and 45 against those that it takes at least", 45 / seconds.Min(), 1),
            ("first quests lost by a novice who only strikes", novices.Count(fight => !fight.IsWon), 0),
            ("first quests won with nobody playing", Of(nobody, "1-2").Count(fight => fight.IsWon), 0),
            ($"of {alone.Count} second ones", alone.Count(fight => fight.IsWon), alone.Count / 3),
            ($"first stages of {nobody.Count} quests that fall without a player",
                nobody.Count(fight => fight.Stages.Count > 1 || fight.IsWon), 0),
        ];

        IEnumerable<StoryFight> Of(IReadOnlyList<StoryFight> fights, string chapter) =>
            fights.Where(fight => fight.Chapter.Name == chapter);
    }
}

/// <summary>
/// Auto is held to a band: of 39 battles it may win 35 at most and lose 9 at most, so 30 to 35 wins
/// pass.
/// </summary>
internal static class AutoPlays
{
    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        var fights = StoryFights.Of(Hands.Auto);
        var won = fights.Count(fight => fight.IsWon);
        // Without any element attack the divisor is 1, and the value is the whole time. A fight
        // that never reached the last stage counts as if all MP were spent.
        return
        [
            ($"of {fights.Count} battles of the story, those won on auto", won, fights.Count * 35 / 39.0),
            ("those lost on auto", fights.Count - won, fights.Count * 9 / 39.0),
            ("seconds of fighting on auto for each element attack",
                fights.Sum(fight => fight.Seconds) / Math.Max(1, fights.Sum(fight => fight.ElementAttacks)), 60),
            ("MP that the leader on auto has spent when the last stage begins, %",
                100 * (1 - fights.Average(fight => fight.MpAtLastStage ?? 0)), 40),
        ];
    }
}

internal static class GoodPlayerPlays
{
    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        var fights = StoryFights.Of(Hands.Good);
        // Each is a share of the good player's damage a second. For auto, the bounds 1 / 1.3 and,
        // turned round, 1.5 together leave about 0.67 to 0.77.
        var (nobody, auto) = (Slowness(Hands.Nobody), Slowness(Hands.Auto));
        return
        [
            ($"of {fights.Count} battles of the story, those lost by a good player",
                fights.Count(fight => !fight.IsWon), fights.Count * 2 / 39.0),
            ("seconds for which his fighter runs on the spot, at most", fights.Max(fight => fight.RunsOnTheSpot), 1),
            ("damage a second with nobody playing, against his", nobody, 1 / 2.5),
            ("on auto, against his", auto, 1 / 1.3),
            ("his against that on auto", 1 / auto, 1.5),
        ];

        // Of each chapter alone: the later ones deal in larger numbers.
        double Slowness(Hands others) => StoryFights.Of(others).GroupBy(fight => fight.Chapter).Average(group =>
            StoryFights.DamageASecond(group)
                / StoryFights.DamageASecond(fights.Where(fight => fight.Chapter == group.Key)));
    }
}

/// <summary>Talents are worth a little to who has them by chance; more is for who plans with them.</summary>
internal static class Talents
{
    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        // Both have the same chapters and seeds on auto, so their losses can be subtracted.
        var (with, without) = (StoryFights.OfTalented(), StoryFights.Of(Hands.Auto));
        // Averaged over the chapters' own ratios, so that those with larger numbers don't outweigh
        // the rest. Only a gain from 1 to 1.1 keeps both bounds below.
        var gain = without.GroupBy(fight => fight.Chapter).Average(fights => StoryFights.DamageASecond(
            with.Where(fight => fight.Chapter == fights.Key)) / StoryFights.DamageASecond(fights));
        return
        [
            ("damage a second on auto without talents, against that with the first ones", 1 / gain, 1),
            ("that with them, against that without", gain, 1.1),
            ("battles lost on auto with talents, beyond those without",
                with.Count(fight => !fight.IsWon) - without.Count(fight => !fight.IsWon), 0),
        ];
    }
}

/// <summary>What lies beside the story is for parties of the power that it suggests, and for somebody who plays.</summary>
internal static class OtherRoads
{
    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        var (good, auto, nobody) = (StoryFights.OfOtherRoads(Hands.Good), StoryFights.OfOtherRoads(Hands.Auto),
            StoryFights.OfOtherRoads(Hands.Nobody));
        // The share of losses alone could hide a quest that is never won: 117 battles allow 6
        // losses, enough for two quests lost in all three tries. The count by quest shows them.
        return
        [
            ($"of {good.Count} battles beside the story, those lost by a good player",
                good.Count(fight => !fight.IsWon), good.Count * 2 / 39.0),
            ("quests among them that he never wins",
                good.GroupBy(fight => fight.Chapter).Count(tries => !tries.Any(fight => fight.IsWon)), 0),
            ("those lost on auto", auto.Count(fight => !fight.IsWon), auto.Count * 15 / 39.0),
            ("those won with nobody playing", nobody.Count(fight => fight.IsWon), nobody.Count * 6 / 39),
        ];
    }
}

/// <summary>What is announced hurts, by what the enemy is: as much as it should, and no more.</summary>
internal static class AnnouncedBlows
{
    private static readonly (Rank Rank, double Least, double Most)[] Goals =
        [(Rank.Small, 8, 15), (Rank.Leader, 20, 30), (Rank.Boss, 30, 40)];

    /// <summary>
    /// The median of a handful says little: that of one boss jumped from 28 to 41 % while his attack grew by 3 %.
    /// </summary>
    private const int EnoughHits = 30, FewestHits = 8, MostRounds = 5;

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        // A list of its own, as later rounds add to it and the kept fights must stay the same for
        // other benches.
        var fights = StoryFights.Of(Hands.Auto).Concat(StoryFights.OfFreshPartiesAtBosses()).ToList();
        var strongest = FindStrongest(fights);
        for (var round = 1; round <= MostRounds; round++)
        {
            // Fewer than 30 hits leave the median unsure, so each chapter where such an attack
            // struck is fought again.
            var rare = strongest.Where(one => one.Shares.Count < EnoughHits).Select(one => one.Key).ToHashSet();
            var chapters = fights.Where(fight => fight.Blows.Exists(blow => rare.Contains(KeyOf(blow))))
                .Select(fight => fight.Chapter).ToHashSet();
            if (chapters.Count == 0) break;
            // Rounds start from 1 because the usual tries hold the first seeds: with eight a
            // round, round 1 takes 9 to 16.
            fights.AddRange(StoryFights.MoreOnAuto(chapters, round));
            // New hits move the medians, and may bring another attack to the top or over the 8
            // hits that it needs to count.
            strongest = FindStrongest(fights);
        }
        foreach (var (key, shares, percent) in strongest)
        {
            Console.Error.WriteLine($"{key.Rank,-6} {key.EnemyId} {key.Attack}: {percent:0} %, "
                + $"median of {shares.Count} from {shares[0]:0} to {shares[^1]:0} %");
        }
        return Goals.Select(goal =>
        {
            // A rank missing among the strongest attacks gives NaN, here and in its value.
            var (least, most) = (Of(goal.Rank).Min(), Of(goal.Rank).Max());
            // Negative while both ends lie within: for Small, 9 to 14 % gives -1, but 10 to 17 %
            // gives 2, as the upper end is 2 over 15.
            return ($"points by which the strongest announced blows of {goal.Rank}, {least:0} to {most:0} %, leave "
                + $"{goal.Least} to {goal.Most} %", Math.Max(goal.Least - least, most - goal.Most), 0.5);
        });

        IEnumerable<double> Of(Rank rank) =>
            strongest.Where(one => one.Key.Rank == rank).Select(one => one.Percent).DefaultIfEmpty(double.NaN);
    }

    /// <summary>
    /// Tuples compare by value, so blows from different fights fall into one group and can be
    /// looked up in the set of rare ones.
    /// </summary>
    private static (Rank Rank, long EnemyId, string Attack) KeyOf(AnnouncedBlow blow) =>
        (blow.Rank, blow.EnemyId, blow.Attack);

    /// <summary>Each kind's strongest attack, in percent of a fighter's health.</summary>
    private static List<((Rank Rank, long EnemyId, string Attack) Key, List<double> Shares, double Percent)> FindStrongest(
        List<StoryFight> fights) =>
        [.. fights.SelectMany(fight => fight.Blows).GroupBy(KeyOf).Where(hits => hits.Count() >= FewestHits)
            .Select(hits => (hits.Key, Shares: hits.Select(blow => 100 * blow.Share).Order().ToList()))
            .Select(one => (one.Key, one.Shares, Percent: one.Shares[one.Shares.Count / 2]))
            .GroupBy(one => one.Key.EnemyId).Select(attacks => attacks.MaxBy(one => one.Percent))
            .OrderBy(one => one.Key.EnemyId)];
}
