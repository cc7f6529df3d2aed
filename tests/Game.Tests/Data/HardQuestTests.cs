/*
 * Exercises limits and progress of hard quests: plays left, abyss challenges and their price, news
 * after a clear, and the tower floor last seen. The JSON handed to the fixture is the whole set of
 * master rows, and the tests depend on its links, such as abyss 5 to episode 2 or chapter 32 to
 * chapter 11. Player data is put into `Owned` before a repository is loaded. The label "later"
 * opens on 2030/06/01, and `SetTime` moves the clock past such borders.
 */
namespace Tarnel.Tests.Data;

/// <summary>Episode 1 is a tower with three plays a day, 2 an abyss, 3 has one play a week.</summary>
public sealed class HardQuestTests() : DataFixture(
    """
    {
      "MasterRelease": [
        { "MasterReleaseId": 1, "ReleaseLabel": "release.default" },
        { "MasterReleaseId": 2, "ReleaseLabel": "later", "OpenAt": "2030/06/01 00:00:00" } ],
      "MasterQuestSeason": [ { "MasterQuestSeasonId": 1 } ],
      "MasterQuestEpisode": [
        { "MasterQuestEpisodeId": 1, "MasterQuestSeasonId": 1, "EpisodeType": 3, "HardType": 1,
          "DefaultPlayCount": 3, "MaxChargePlayCount": 1, "PlayCountResetType": 1 },
        { "MasterQuestEpisodeId": 2, "MasterQuestSeasonId": 1, "EpisodeType": 3, "HardType": 2 },
        { "MasterQuestEpisodeId": 3, "MasterQuestSeasonId": 1, "DefaultPlayCount": 1, "PlayCountResetType": 2,
          "EpisodeNumber": 7 } ],
      "MasterQuestChapter": [
        { "MasterQuestChapterId": 11, "MasterQuestEpisodeId": 1, "ChapterNum": 1 },
        { "MasterQuestChapterId": 12, "MasterQuestEpisodeId": 1, "ChapterNum": 2, "ReleaseLabel": "later" },
        { "MasterQuestChapterId": 21, "MasterQuestEpisodeId": 2 },
        { "MasterQuestChapterId": 31, "MasterQuestEpisodeId": 3, "Difficulty": 1, "ChapterUnlockType": 1,
          "ChapterUnlockValue": 21 },
        { "MasterQuestChapterId": 32, "MasterQuestEpisodeId": 3, "Difficulty": 2, "ChapterUnlockType": 1,
          "ChapterUnlockValue": 11 } ],
      "MasterQuestChapterMessage": [
        { "MasterQuestChapterMessageId": 1, "MasterQuestChapterId": 11, "MessageViewType": 1,
          "MessageViewLabel": "Not.Yet", "ReleaseLabel": "later" },
        { "MasterQuestChapterMessageId": 2, "MasterQuestChapterId": 11, "MessageViewType": 1,
          "MessageViewLabel": "Well.Done" } ],
      "MasterRewardTowerClear": [ { "MasterRewardTowerClearGroupId": 1 } ],
      "MasterAbyss": [ { "MasterAbyssId": 5, "MasterQuestEpisodeId": 2, "MaxChallengeCount": 3 } ],
      "MasterRewardAbyssClear": [ { "MasterRewardAbyssClearGroupId": 2 } ],
      "MasterAbyssProduct": [ { "SortOrder": 1, "Price": 10 }, { "SortOrder": 2, "Price": 30 } ]
    }
    """)
{
    // The game day begins at 04:00, so one second before it the plays are still used up. Episode 3
    // resets by the week: a play on Monday 05/13 counts until Monday 05/20 at 04:00. Three plays
    // used of one allowed leave 0, not -2.
    [Theory]
    [InlineData(1, "2030/05/15 03:59:00", "2030/05/15 03:59:59", 0)]
    [InlineData(1, "2030/05/15 03:59:00", "2030/05/15 04:00:00", 3)]
    [InlineData(3, "2030/05/13 04:00:00", "2030/05/19 23:00:00", 0)]
    [InlineData(3, "2030/05/19 23:00:00", "2030/05/20 04:00:00", 1)]
    public void Plays_come_back_with_the_game_day_or_on_Monday(long episode, string played, string now, int left)
    {
        Owned.questEpisodeTickets =
            [new() { masterQuestEpisodeId = episode, consumedTicketCount = 3, lastConsumedAt = Unix(played) }];
        var ticket = Loaded<UserQuestEpisodeTicketRepository>().Require(episode);

        // The clock moves after the ticket was fetched, so the model must work out its count on
        // reading, not on loading.
        SetTime(now);

        Assert.Equal((left, left > 0), (ticket.RemainingPlayCount, ticket.CanPlay));
        // Episode 1 alone has a `MaxChargePlayCount`, and charging is open just when no play is
        // left.
        Assert.Equal(episode == 1 && left == 0, ticket.CanCharge);
    }

    [Fact]
    public void Progress_and_ticket_of_an_abyss_change_apart()
    {
        Owned.abysses = [new() { masterAbyssId = 5 }, new() { masterAbyssId = 6 }];
        var abysses = Loaded<UserAbyssRepository>();
        // Abyss 6 has no master row, so it is reported and the rest still loads.
        Assert.Contains("6", Assert.Single(Errors));

        Game.Await(abysses.UpdateDataAsync(new Struct.AbyssTicket { masterAbyssId = 5, challengeCount = 2 }));
        Game.Await(abysses.UpdateDataAsync(new Struct.Abyss { masterAbyssId = 5, bossDamage = 70 }));
        // Two of three challenges are used, which leaves 1. The boss damage arrives in an update
        // of its own and must not reset the ticket, nor the other way round.
        Assert.Equal((70, 1), Held());
        Game.Await(abysses.UpdateDataAsync(new Struct.AbyssTicket { masterAbyssId = 5, challengeCount = 4 }));
        // Unlike the plays of an episode, this count may fall below zero: 3 - 4 = -1.
        Assert.Equal((70, -1), Held());

        (int, int) Held() => (abysses.GetByMasterEpisodeId(2)!.BossDamage, abysses.Require(5).RemainingChallengeCount);
    }

    [Fact]
    public void A_climb_that_is_under_way_goes_on_at_its_stage()
    {
        Owned.abysses = [new() { masterAbyssId = 5, isChallenging = true, questStage = 3, bossDamage = 70 }];
        // Fetched once and read after both setups, so `SetupQuestInfo` has to change this object
        // rather than replace it.
        var quest = Get<UserInfo>().currentQuestInfo;

        Game.Await(Get<QuestDomainService>().SetupQuestInfo(21));
        // The stored stage counts from 1, the index from 0, so stage 3 becomes 2.
        Assert.Equal((2, 70), (quest.currentStageIndex, quest.bossDamage));
        // Chapter 11 belongs to the tower. Stage and damage of the abyss must be cleared, or they
        // would leak into this quest.
        Game.Await(Get<QuestDomainService>().SetupQuestInfo(11));
        Assert.Equal((0, 0), (quest.currentStageIndex, quest.bossDamage));
    }

    // Clearing chapter 11 meets the condition of chapter 32, but its episode is closed until
    // chapter 21 opens chapter 31. The news is therefore held back, and -1 means there is none.
    // Once the clear of 21 is stored, episode number 7 is told without another call to
    // `UpdateQuestClearUnlock`.
    [Fact]
    public void News_of_a_clear_is_told_once_and_that_of_hard_chapters_waits_until_their_episode_is_reached()
    {
        var locks = Get<FeatureLockService>();
        Game.Await(locks.Prepare());
        locks.UpdateQuestClearUnlock(11);
        // Message 1 for this chapter is not released yet, so the second one is shown. Asking uses
        // the news up, so each call of `News` changes what the next one returns.
        Assert.Equal(("Well.Done", -1), News());

        Game.Await(Get<QuestChapterRepository>().UpdateDataAsync(
            new Struct.QuestChapter { masterQuestChapterId = 21, clearCount = 1 }));

        Assert.Equal(("", 7), News());
        Assert.Equal(("", -1), News());

        (string, int) News() =>
            (locks.GetQuestChapterMessageLabelClearOnce(), locks.GetHardQuestReleaseEpisodeNumber());
    }

    // Today's purchases pick the product by sort order: none so far costs 10, one costs 30, and
    // after two there is no product left, giving 0. The rows with 2 in all but different prices
    // show that the overall count has no say.
    [Theory]
    [InlineData(1, 1, 30)]
    [InlineData(2, 2, 0)]
    [InlineData(2, 0, 10)]
    public void The_price_of_a_challenge_follows_those_bought_today(int inAll, int today, int price)
    {
        Owned.abysses = [new() { masterAbyssId = 5 }];
        Owned.abyssTickets =
            [new() { masterAbyssId = 5, recoveryChallengeCount = inAll, dailyRecoveryChallengeCount = today }];

        Assert.Equal(price, Loaded<UserAbyssRepository>().Require(5).CurrentChallengeCountChargeGem());
    }

    [Fact]
    public void The_top_floor_that_was_seen_is_kept_until_it_is_noted_again()
    {
        var seen = Get<ReadStateService>();
        Loaded<QuestChapterRepository>();
        Game.Await(seen.Prepare());
        // Notes floor 1, as the chapter of floor 2 is still closed.
        seen.SetHighestActiveTowerFloor();

        SetTime("2030/07/01 12:00:00");
        Game.Await(seen.Prepare());
        // Floor 2 is open by now, but the noted value stays, so the two can be compared. Noting
        // again raises it to 2; episode 2, the abyss, has no tower floor and gives 0.
        Assert.Equal(1, seen.GetHighestActiveTowerFloor(1));
        seen.SetHighestActiveTowerFloor();
        Assert.Equal((2, 0), (seen.GetHighestActiveTowerFloor(1), seen.GetHighestActiveTowerFloor(2)));
    }
}
