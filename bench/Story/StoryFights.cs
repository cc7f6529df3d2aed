using System.Collections.Concurrent;
using System.Globalization;
using Tarnel.Master;

namespace Tarnel.Bench.Story;

/// <summary>
/// Fights the battles of the story with parties of exactly the suggested power, several at once. Each tells on the
/// error output how it went.
/// </summary>
internal static class StoryFights
{
    /// <summary>How often each chapter is fought.</summary>
    public static readonly int Seeds = SeedsOr(3);

    /// <summary>Without a player, chance decides more: only many fights tell how large a share is won.</summary>
    private static readonly int SeedsWithoutPlayer = SeedsOr(8);

    /// <summary>Of three fights, chance alone wins two now and then.</summary>
    public static readonly int ManySeeds = SeedsOr(12);

    /// <summary>What a good player reaches once in ten fights isn't out of his reach.</summary>
    public static readonly int SeedsForGoals = SeedsOr(5);

    /// <summary>Such as "2-3,3-4"; without it, all.</summary>
    private static readonly string[]? Chapters =
        Environment.GetEnvironmentVariable("BATTLE_CHAPTERS")?.Split(',');

    /// <summary>Of the parties, against what is suggested; the bounds are for 1.</summary>
    public static readonly double Strength = double.Parse(
        Environment.GetEnvironmentVariable("BATTLE_STRENGTH") ?? "1", CultureInfo.InvariantCulture);

    private static readonly int AtOnce = Math.Clamp(Environment.ProcessorCount / 2, 1, 4);

    private static readonly Dictionary<(Hands, bool), IReadOnlyList<StoryFight>> Played = [];

    public static IReadOnlyList<StoryFight> Of(Hands hands) => Once(hands, isLastStageOnly: false);

    /// <summary>The hard roads, tower, abyss, events and the like.</summary>
    public static IReadOnlyList<StoryFight> OfOtherRoads(Hands hands) => Play(
        chapter => Enumerable.Range(1, Seeds).Select(seed => new StoryFight(chapter, hands, seed)), isStory: false);

    /// <summary>All of them on auto, by parties of such shares of the suggested power.</summary>
    public static IReadOnlyList<StoryFight> OfOtherRoadsAt(params double[] strengths) => Play(stage =>
        from chapter in stage.FindChapters(isStory: false, wantsAll: true)
        from strength in strengths
        from seed in Enumerable.Range(1, Seeds)
        select new StoryFight(chapter, Hands.Auto, seed, Strength: strength));

    /// <summary>More tries on auto at some chapters, where those so far don't say enough.</summary>
    /// <param name="round">From 1, after the usual tries.</param>
    public static IReadOnlyList<StoryFight> MoreOnAuto(IReadOnlySet<StoryChapter> chapters, int round) =>
        Play(chapter => chapters.Contains(chapter)
            ? Enumerable.Range(1 + round * SeedsWithoutPlayer, SeedsWithoutPlayer)
                .Select(seed => new StoryFight(chapter, Hands.Auto, seed))
            : []);

    /// <summary>On auto, by parties in which each has the first talent.</summary>
    public static IReadOnlyList<StoryFight> OfTalented() => Play(chapter => Enumerable.Range(1, SeedsWithoutPlayer)
        .Select(seed => new StoryFight(chapter, Hands.Auto, seed, HasTalents: true)));

    /// <summary>Only the stages at whose end a boss waits, with nobody playing.</summary>
    public static IReadOnlyList<StoryFight> OfFreshPartiesAtBosses() => Once(Hands.Nobody, isLastStageOnly: true);

    /// <summary>The story's last quest, or only its end.</summary>
    public static IReadOnlyList<StoryFight> OfLastBoss(bool isLastStageOnly, params Hands[] hands) =>
        Play(stage => stage.FindChapters(isStory: true).TakeLast(1).SelectMany(chapter => hands
            .SelectMany(one => Enumerable.Range(1, TriesOf(one))
                .Select(seed => new StoryFight(chapter, one, seed, isLastStageOnly)))));

    /// <summary>How often such hands try the last boss. Only many tries tell whether one wins a half or a third of them.</summary>
    public static int TriesOf(Hands hands) => hands switch
    {
        Hands.Hasty => 2 * ManySeeds,
        Hands.Blind => 3 * ManySeeds,
        Hands.Average => ManySeeds,
        _ => Seeds,
    };

    /// <summary>Whole quests, each by these hands so often.</summary>
    public static IReadOnlyList<StoryFight> OfQuests(params (string Chapter, Hands Hands, int Tries)[] quests) =>
        Play(chapter => quests.Where(quest => quest.Chapter == chapter.Name)
            .SelectMany(quest => Enumerable.Range(1, quest.Tries)
                .Select(seed => new StoryFight(chapter, quest.Hands, seed))));

    /// <summary>Those of the main story on Hard and beyond.</summary>
    public static IReadOnlyList<StoryFight> OfHardQuests(Func<Masters, StoryChapter, IEnumerable<StoryFight>> choose) =>
        Play(stage => stage.FindHardChapters()
            .SelectMany(chapter => choose(stage.Test.Game.Get<Masters>(), chapter)));

    /// <summary>Of the first quest alone.</summary>
    public static IReadOnlyList<StoryFight> OfNovices() => Play(chapter => chapter.Name == "1-2"
        ? Enumerable.Range(1, Seeds).Select(seed => new StoryFight(chapter, Hands.Novice, seed))
        : []);

    public static double DamageASecond(IEnumerable<StoryFight> fights) =>
        fights.Sum(fight => fight.Dealt) / fights.Sum(fight => fight.Seconds);

    private static int SeedsOr(int usual) =>
        Environment.GetEnvironmentVariable("BATTLE_SEEDS") is { } seeds
            ? int.Parse(seeds, CultureInfo.InvariantCulture)
            : usual;

    /// <summary>Several benches look at the same fights.</summary>
    private static IReadOnlyList<StoryFight> Once(Hands hands, bool isLastStageOnly) =>
        Played.TryGetValue((hands, isLastStageOnly), out var fights)
            ? fights
            : Played[(hands, isLastStageOnly)] = Play(chapter => chapter.HasBoss || !isLastStageOnly
                ? Enumerable.Range(1, hands == Hands.Good ? Seeds : SeedsWithoutPlayer)
                    .Select(seed => new StoryFight(chapter, hands, seed, isLastStageOnly))
                : []);

    private static IReadOnlyList<StoryFight> Play(
        Func<StoryChapter, IEnumerable<StoryFight>> choose, bool isStory = true) =>
        Play(stage => stage.FindChapters(isStory, wantsAll: Chapters is not null).SelectMany(choose));

    private static IReadOnlyList<StoryFight> Play(Func<StoryStage, IEnumerable<StoryFight>> choose)
    {
        var (gate, done) = (new Lock(), new ConcurrentBag<StoryFight>());
        ConcurrentQueue<StoryFight>? due = null;
        // A world has a thread of its own.
        var workers = Enumerable.Range(0, AtOnce)
            .Select(_ => Task.Factory.StartNew(Work, TaskCreationOptions.LongRunning));
        Task.WaitAll([.. workers]);
        return [.. done.OrderBy(fight => fight.Chapter.Id).ThenBy(fight => fight.Seed)];

        void Work()
        {
            using var stage = new StoryStage();
            lock (gate) due ??= new(choose(stage).Where(fight => Chapters?.Contains(fight.Chapter.Name) != false));
            while (due.TryDequeue(out var fight))
            {
                stage.Play(fight);
                Console.Error.WriteLine(fight);
                done.Add(fight);
            }
        }
    }
}
