/*
 * Lets parties fight quests to the end without a player and checks how they end. Play starts a
 * chapter with a seed, fights it out, writes a line of output and returns whether it was won; the
 * first two tests judge that result and leave the quest before the next one. Chronicle instead
 * records the blows of one quest as text, so that two runs can be compared. The number of seeds
 * comes from the environment and also decides which chapters IsPlain lets through.
 */
using System.Globalization;
using Tarnel.Battle;
using Tarnel.Master;

namespace Tarnel.Tests.Battle;

/// <summary>Whole quests, played by the party itself. BATTLE_SEEDS=20 hunts for a stall with more seeds.</summary>
public sealed class AutoPlayTests(ITestOutputHelper output)
{
    /// <summary>
    /// These are quest chapters for Play. The OldDrowse of Arena is another number, which goes to
    /// Place as an enemy.
    /// </summary>
    private const long OldDrowse = 210010001205, LongestNight = 210010001305;

    /// <summary>
    /// Without the variable there is one seed per chapter. Text that isn't a whole number makes the
    /// class fail to initialise.
    /// </summary>
    private static readonly int Seeds =
        int.Parse(Environment.GetEnvironmentVariable("BATTLE_SEEDS") ?? "1", CultureInfo.InvariantCulture);

    /// <summary>
    /// The chapters are dealt out by their index modulo 3: share 1 plays 1, 4, 7 and so on. Whoever
    /// changes the number of shares must change the divisor too, or chapters are left out.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void A_party_of_the_enemies_level_wins_every_quest_and_comes_to_an_end_in_events(int share)
    {
        using var test = new TestBattle();
        var chapters = test.Game.Get<Masters>().QuestChapter.DataList.Where(row => IsPlain(test, row));
        foreach (var (i, chapter) in chapters.Index().Where(one => one.Index % 3 == share))
        {
            // Seeds begin at the chapter's index, so chapters differ even with one seed each. With
            // 20 seeds, chapter 4 gets 4 to 23.
            for (var seed = i; seed < i + Seeds; seed++)
            {
                // The chapter is chosen before the party is lent, because the party's level
                // depends on its strongest enemy: 12 there means 17 here. The seed also shifts
                // which characters are lent.
                test.Game.Await(test.Quick.ChooseAsync(chapter.MasterQuestChapterId));
                var level = test.Quest.QuestEnemies!.SelectMany(stage => stage.stageEnemyDatas)
                    .Max(enemy => enemy.level);
                test.LendParty(size: 6, level: level + 5, first: seed % 8);
                // What waits for the weeks after the story wants more than levels.
                var isEvent = test.Quest.IsEvent;
                // Play comes first, so the members are looked at after the fight. An event may
                // also end with all of them fallen; a loss with somebody still standing fails.
                var isOver = Play(test, chapter.MasterQuestChapterId, seed)
                    || (isEvent && test.Battle.Members.All(member => member.IsDead));
                Assert.True(isOver, $"Seed {seed}: {test}");
                test.Leave();
            }
        }
        test.AssertNoErrors();
    }

    [Theory]
    [InlineData(OldDrowse)]
    [InlineData(LongestNight)]
    public void Two_beginners_lose_to_a_late_quest(long chapterId)
    {
        using var test = new TestBattle();
        for (var seed = 0; seed < 2 * Seeds; seed++)
        {
            test.LendParty(size: 2, level: 1, first: seed % 8);
            // A loss alone isn't enough: the next check rules out one that came from the clock,
            // where nobody was really beaten.
            Assert.False(Play(test, chapterId, seed), $"Seed {seed}: {test}");
            Assert.False(test.Quest.isTimeOver, $"Seed {seed} stalls: {test}");
            test.Leave();
        }
        test.AssertNoErrors();
    }

    [Fact]
    public void The_same_seed_gives_the_same_battle_whatever_came_before_and_whatever_is_drawn()
    {
        // The first run has a battle to itself. The one compared with it follows a quest with
        // another seed in the same TestBattle and is drawn, so either influence would show. Seed 8
        // proves that the chronicle does depend on the seed.
        string first, again, other;
        using (var test = new TestBattle()) first = Chronicle(test, seed: 7, draws: false);
        using (var test = new TestBattle())
        {
            other = Chronicle(test, seed: 8, draws: false);
            test.Leave();
            again = Chronicle(test, seed: 7, draws: true);
        }

        Assert.Equal(first, again);
        Assert.NotEqual(first, other);
    }

    /// <summary>
    /// The hard road has the same creatures: only a hunt plays it too. The last boss isn't one who falls to watching.
    /// </summary>
    private static bool IsPlain(TestBattle test, MasterQuestChapter row) => row.ChapterType != QuestChapterType.Story
        && row.MasterQuestChapterId != LongestNight
        && row.PlayModeType != PlayModeType.Multi && (Seeds > 1 || row.Difficulty == QuestChapterDifficulty.Normal)
        && test.Game.Get<Masters>().QuestEpisode.Require(row.MasterQuestEpisodeId) is
        {
            EpisodeType: not (QuestEpisodeType.Tutorial or QuestEpisodeType.LotteryTrial),
            HardType: not (QuestHardType.Tower or QuestHardType.Abyss),
            EventType: not QuestEventType.Ranking,
        };

    private bool Play(TestBattle test, long chapterId, int seed)
    {
        test.Start(chapterId, seed, asksServer: false);
        var isWon = test.FightToEnd();
        var fallen = test.Battle.Members.Count(member => member.IsDead);
        output.WriteLine($"{chapterId} seed {seed}: won {isWon} after {test.Battle.ElapsedTime:0} s, {fallen} fallen");
        return isWon;
    }

    /// <summary>Every blow of a quest, with the moment at which it fell.</summary>
    private static string Chronicle(TestBattle test, int seed, bool draws)
    {
        var blows = new List<string>();
        using var listeners = new EventListeners();
        // The time is written unrounded, so a blow that falls a single frame later already makes
        // two chronicles differ.
        listeners.Add<BattleEnemyDamageEvent>(hit =>
            blows.Add($"{test.Battle.ElapsedTime} {hit.CharacterUniqueId} deals {hit.Damage}"));
        listeners.Add<BattleDamageEvent>(hit =>
            blows.Add($"{test.Battle.ElapsedTime} {hit.CharacterUniqueId} takes {hit.Damage}"));
        test.LendParty(size: 6, level: 8);
        test.Start(TestBattle.Gloamwood, seed, asksServer: false);
        // The drawn run is stepped here as far as "Clear"; FightToEnd then has just the rest to
        // do.
        if (draws) test.World.StepUntil(() => test.Step == "Clear", 30_000);
        Assert.True(test.FightToEnd());
        return string.Join('\n', blows);
    }
}
