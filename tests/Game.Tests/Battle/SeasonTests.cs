/*
 * Plays the story with a SeasonPlayer and checks that its numbers suit somebody who grows and stop
 * somebody who doesn't. Each test starts a game, lets Play run through the wanted chapters, and
 * then judges the legs that it recorded; Tell writes them out as they are finished and sums them
 * up at the end.
 */
namespace Tarnel.Tests.Battle;

public sealed class SeasonTests(ITestOutputHelper output)
{
    private const long FirstMill = 210010001104;

    /// <summary>Who has just come out of the opening neither loses his way there nor finds it empty.</summary>
    [Fact]
    public void A_new_player_gets_through_the_first_chapters_with_what_they_give()
    {
        using var test = new TestBattle(TestGame.StartedAtHome());
        var player = new SeasonPlayer(test.Game) { Done = Tell };
        // Play gives false at the first chapter that can't be won, so this asks for all of them up
        // to and including FirstMill.
        Assert.True(player.Play(chapter =>
            SeasonPlayer.IsStory(chapter) && chapter.MasterQuestChapterId <= FirstMill));
        Tell(player);
        // Power is the party's average against what the chapter recommends, at the last try: 900
        // against 1,000 gives 0.9, the least allowed.
        Assert.All(player.Fights, leg => Assert.InRange(leg.Power, 0.9, 1.3));
        test.AssertNoErrors();
    }

    /// <summary>
    /// The whole story, which takes minutes, then tower, abyss and ranking: run it after a change of their numbers.
    /// </summary>
    [Theory(Explicit = true)]
    [InlineData(100)]
    [InlineData(200)]
    [InlineData(300)]
    public void Whoever_grows_reaches_the_last_boss(int seed)
    {
        using var test = new TestBattle(SeasonPlayer.PlayTheOpening());
        var player = new SeasonPlayer(test.Game, seed: seed) { Hands = new GoodPlayer().Lead, Done = Tell };
        var trials = new Trials(test.Game, player.Traveller);
        try
        {
            Assert.True(player.Play(SeasonPlayer.IsStory), "He is stuck");
            trials.Play();
        }
        finally
        {
            // Stands in the finally so that the figures are written even when he gets stuck, which
            // is when they are needed.
            Tell(player);
            trials.Diary.ForEach(output.WriteLine);
        }
        Assert.All(player.Fights, leg => Assert.InRange(leg.Power, 0.94, 1.1));
        // Counts defeats over the whole story; those in replays are not entered in Losses.
        Assert.InRange(player.Fights.Sum(leg => leg.Losses), 0, 3);
        test.AssertNoErrors();
    }

    /// <summary>As the one above.</summary>
    [Fact(Explicit = true)]
    public void Whoever_never_grows_gets_stuck()
    {
        using var test = new TestBattle(TestGame.StartedAtHome());
        var player = new SeasonPlayer(test.Game, grows: false) { Done = Tell };
        // Without growth he only tries again, and Play gives up at the first chapter that he has
        // lost twelve times.
        Assert.False(player.Play(SeasonPlayer.IsStory));
        Tell(player);
    }

    private void Tell(SeasonPlayer.Leg leg) => output.WriteLine($"{leg}");

    private void Tell(SeasonPlayer player)
    {
        player.Ledger.Lines.ForEach(output.WriteLine);
        output.WriteLine($"{player.Legs.Sum(leg => leg.Minutes):0} min of won fights, {player.Minutes:0} in all; "
            + $"never below {player.LeastStamina} stamina; "
            + $"{player.Tonics} tonics, {player.GemsForStamina} recoveries with gems");
    }
}
