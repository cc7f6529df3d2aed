/*
 * Runs the tutorial progress and the feature locks on three tutorial rows that are tied to
 * chapters 7 and 9. The progress tests load the repository, let TutorialFlagManager change what
 * has been read, and then look at the repository's keys or its read-all answers. The lock tests
 * drive FeatureLockService by a released tutorial, a reset or a cleared chapter, and ask it which
 * features are still shut.
 */
using R3;
using static Tarnel.MasterTutorialIds;

namespace Tarnel.Tests.Data;

public sealed class TutorialTests() : DataFixture(
    """
    {
      "MasterTutorial": [
        { "MasterTutorialId": 14001000105, "MasterQuestChapterId": 7 }, { "MasterTutorialId": 14001000803,
          "MasterQuestChapterId": 7 }, { "MasterTutorialId": 14001000811, "MasterQuestChapterId": 9 } ]
    }
    """)
{
    /// <summary>
    /// Added to a short step it gives the full id: 501 stands for 14001000501.
    /// </summary>
    private const long Base = 14001000000;

    /// <summary>
    /// A run can start in the middle, so each row gives the steps read and the steps expected. 501
    /// 502 gains 503 and 504, yet 501 503 gains nothing, and 401 711 completes two runs at once.
    /// </summary>
    [Theory]
    [InlineData("501 502", "501 502 503 504")]
    [InlineData("501 503", "501 503")]
    [InlineData("301 601 604", "301 302 303 304 305 601 604")]
    [InlineData("401 711", "401 402 403 711 712 713")]
    public void A_tutorial_that_was_left_half_done_counts_as_read(string read, string afterwards)
    {
        Owned.tutorials =
            [.. read.Split(' ').Select(step => new Struct.Tutorial { masterTutorialId = Base + int.Parse(step) })];
        var tutorials = Loaded<TutorialRepository>();

        Game.Await(Get<TutorialFlagManager>().ChangeResuspendStatus());

        Assert.Equal(afterwards, string.Join(' ', tutorials.Models.Keys.Order().Select(id => id - Base)));
    }

    [Fact]
    public void Skipping_the_opening_leaves_its_first_and_its_last_step()
    {
        var (tutorials, flags) = (Loaded<TutorialRepository>(), Get<TutorialFlagManager>());
        _ = flags.SaveFlag1();
        Game.Await(flags.ChangeTutorialSkipStatus());
        Assert.False(tutorials.IsReadAllForcedTutorial());

        // This is the point where the forced steps count as read while others are still open, so
        // the two answers must differ here.
        _ = flags.SaveFlag12();
        Assert.Equal((true, false), (tutorials.IsReadAllForcedTutorial(), tutorials.IsReadAllTutorial()));
        Game.Await(flags.ReadAllTutorial());
        Assert.True(tutorials.IsReadAllTutorial());
    }

    [Fact]
    public void A_feature_that_a_running_tutorial_opens_is_shut_again_after_a_reset()
    {
        var (locks, signals) = (Get<FeatureLockService>(), 0);
        using var heard = locks.AsUnlockedObservable().Subscribe(_ => signals++);
        locks.Release(DoneTutorialAumraBoardStart);
        Assert.Equal((false, true, 1), (locks.IsTrainingTabLocked(), locks.IsMultiLocked(), signals));

        Get<DataReset>().Reset();
        Assert.True(locks.IsTrainingTabLocked());
        SkipPrologueTutorialFlag.IsSkip = true;
        Assert.False(locks.IsMultiLocked());
    }

    [Fact]
    public void A_first_clear_opens_its_features_and_each_is_announced_once()
    {
        var locks = Get<FeatureLockService>();
        Game.Await(locks.Prepare());

        locks.UpdateQuestClearUnlock(7);

        Assert.Equal((false, false, true),
            (locks.IsCharacterEvolveLocked(), locks.IsHardTabLocked(), locks.IsCharacterAwakeLocked()));
        Assert.Equal("Now open: Evolution\nYou find it under Characters.", locks.EvolveReleaseMessage());
        // Fetching the evolve message has used up its announcement, while the one for the hard
        // tab, not fetched yet, is still due.
        Assert.Equal((false, true), (locks.IsShowEvolveReleaseMessage(), locks.IsShowHardReleaseMessage()));

        Assert.True(locks.IsTowerLocked());
        locks.UpdateQuestClearUnlock(9);
        Assert.False(locks.IsTowerLocked());
    }
}
