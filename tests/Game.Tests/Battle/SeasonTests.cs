using Tarnel.Master;
using Tarnel.Models;

namespace Tarnel.Tests.Battle;

public sealed class SeasonTests(ITestOutputHelper output)
{
    private const int MostTries = 3;

    /// <summary>He neither reads a book nor changes a thing: whoever does has it easier.</summary>
    [Fact]
    public void A_new_player_grows_through_the_story_on_what_its_quests_give()
    {
        using var test = new TestBattle(TestGame.StartedAtHome());
        var (game, quests) = (test.Game, test.Game.Get<QuestDomainService>());
        var story = game.Get<QuestChapterRepository>().GetsSync(chapter =>
            chapter is { masterEpisode.EpisodeType: QuestEpisodeType.Main, Difficulty: QuestChapterDifficulty.Normal });
        foreach (var chapter in story.ToList())
        {
            var id = chapter.MasterQuestChapterId;
            if (chapter.IsStoryType)
            {
                game.Await(quests.RequestQuestFinishAsync(id, null));
                continue;
            }

            game.Await(game.Get<PartyDomainService>().RequestPartyGetsAsync());
            var power = game.Get<PartyRepository>().GetSync(1)!.PartySlots.Average(slot => slot.MainCombatPower);
            Assert.InRange(power / chapter.RecommendCombatPower, 0.8, 1.2);
            Assert.True(Enumerable.Range(1, MostTries).Any(seed => Wins(id, seed)), $"{chapter} is too hard");
            output.WriteLine($"{chapter.GetQuestNumber()}: {test.Quest.BattleResultData.ClearTime} s");
        }

        test.AssertNoErrors();

        bool Wins(long chapterId, int seed)
        {
            test.Start(chapterId, seed);
            var won = test.FightToEnd();
            test.Run(1);
            var result = test.Quest.BattleResultData;
            test.Leave();
            return game.Await(quests.RequestQuestFinishAsync(chapterId, result)).isFirstCleared && won;
        }
    }

    /// <summary>The whole story, which takes minutes: run it after a change of its numbers.</summary>
    [Theory(Explicit = true)]
    [InlineData(100)]
    [InlineData(200)]
    [InlineData(300)]
    public void Whoever_grows_reaches_the_last_boss(int seed)
    {
        using var test = new TestBattle(TestGame.StartedAtHome());
        var player = new SeasonPlayer(test, seed: seed);
        try
        {
            Assert.True(player.Play(IsStory), "He is stuck");
        }
        finally
        {
            Tell(player);
        }
        test.AssertNoErrors();
    }

    /// <summary>As the one above.</summary>
    [Fact(Explicit = true)]
    public void Whoever_never_grows_gets_stuck()
    {
        using var test = new TestBattle(TestGame.StartedAtHome());
        var player = new SeasonPlayer(test, grows: false);
        Assert.False(player.Play(IsStory));
        Tell(player);
    }

    private static bool IsStory(UserQuestChapter chapter) => chapter is
        { masterEpisode.EpisodeType: QuestEpisodeType.Main, Difficulty: QuestChapterDifficulty.Normal };

    private void Tell(SeasonPlayer player)
    {
        foreach (var leg in player.Legs) output.WriteLine($"{leg}");
        output.WriteLine($"{player.Legs.Sum(leg => leg.Minutes):0} min of won fights, {player.Legs.Sum(leg => leg.AllMinutes):0} in all; "
            + $"never below {player.LeastStamina} stamina; {player.Tonics} tonics, {player.GemsForStamina} recoveries with gems");
    }
}
