/*
 * Checks how chapters and episodes open, count as done and are listed for single play or for
 * rooms. The JSON chains chapter 11 to 12 and 12 to 21 through ChapterUnlockValue, and the tests
 * add the user's rows either through Owned before the first load or through Store afterwards.
 * Chapters loads the repository on each use, yet rows stored earlier stay, so a test can clear one
 * chapter after another.
 */
using Tarnel.Master;
using static VkoUI.UIBattleConstant;
using static VkoUI.UIQuestConstant.EpisodeCondition;
using static VkoUI.UIQuestConstant.QuestState;

namespace Tarnel.Tests.Data;

/// <summary>Episodes 1 and 2 are the story, 3 is opened with a key, 4 is only for rooms.</summary>
public sealed class QuestProgressTests() : DataFixture(
    """
    {
      "MasterQuestSeason": [ { "MasterQuestSeasonId": 1 } ],
      "MasterQuestEpisode": [
        { "MasterQuestEpisodeId": 1, "MasterQuestSeasonId": 1, "EpisodeType": 1, "EpisodeNumber": 1 },
        { "MasterQuestEpisodeId": 2, "MasterQuestSeasonId": 1, "EpisodeType": 1, "Priority": 5 },
        { "MasterQuestEpisodeId": 3, "MasterQuestSeasonId": 1, "EpisodeType": 2, "EpisodeUnlockType": 3 },
        { "MasterQuestEpisodeId": 4, "MasterQuestSeasonId": 1, "EpisodeType": 4 } ],
      "MasterQuestChapter": [
        { "MasterQuestChapterId": 11, "MasterQuestEpisodeId": 1, "Difficulty": 1, "MasterQuestTimeRankId": 1,
          "MasterQuestMissionGroupId": 1 },
        { "MasterQuestChapterId": 12, "MasterQuestEpisodeId": 1, "Difficulty": 1, "ChapterUnlockType": 1,
          "ChapterUnlockValue": 11 },
        { "MasterQuestChapterId": 21, "MasterQuestEpisodeId": 2, "Difficulty": 1, "ChapterUnlockType": 1,
          "ChapterUnlockValue": 12 },
        { "MasterQuestChapterId": 31, "MasterQuestEpisodeId": 3, "PlayModeType": 2 },
        { "MasterQuestChapterId": 41, "MasterQuestEpisodeId": 4, "PlayModeType": 1 } ],
      "MasterQuestTimeRank": [ { "MasterQuestTimeRankId": 1, "RankSTime": 60, "RankATime": 90, "RankBTime": 120 } ],
      "MasterQuestMission": [
        { "MasterQuestMissionId": 1, "MasterQuestMissionGroupId": 1, "MissionType": 3 },
        { "MasterQuestMissionId": 2, "MasterQuestMissionGroupId": 1, "MissionType": 16 } ]
    }
    """)
{
    private QuestChapterRepository Chapters => Loaded<QuestChapterRepository>();

    // Clearing 11 moves the latest chapter to 12 and the episode to OPENED. Clearing 12 makes the
    // episode CLEAR and brings episode 2 into the list, while the latest chapter stays 12 because
    // 21 belongs to episode 2. Episode 2 comes before 1 owing to its Priority of 5.
    [Fact]
    public void Each_clear_opens_the_next_chapter_and_moves_its_episode_on()
    {
        Assert.Equal((11, SATISFIED, NEW), Progress());
        // Episode 3 is listed for single play even though no key has been used. Episode 4 is not,
        // and episode 2 waits for chapter 12.
        Assert.Equal([1, 3], Listed(GameMode.SINGLE));

        Store(Cleared(11));
        Assert.Equal((12, OPENED, NEW), Progress());

        Store(Cleared(12));
        Assert.Equal((12, OPENED, CLEAR), Progress());
        Assert.Equal([2, 1, 3], Listed(GameMode.SINGLE));

        // Mission 1 alone makes the episode COMPLETE, although mission 2 of the same group, with
        // type 16, is not among the cleared ones.
        Store(Cleared(11) with { clearedMasterQuestMissionIds = [1] });
        Assert.Equal((12, OPENED, COMPLETE), Progress());

        (long, UIQuestConstant.EpisodeCondition, UIQuestConstant.QuestState) Progress()
        {
            // The chapter is fetched anew on each call, so the episode is read as it stands after
            // the last Store.
            var episode = Chapters.Require(11).QuestEpisode;
            var latest = Chapters.GetLatestChapterId(1, QuestChapterDifficulty.Normal);
            return (latest, episode.EpisodeCondition, episode.QuestState);
        }
    }

    // An end of 12:00 already counts as expired while 13:00 does not, so the end itself is outside
    // the open time. In rooms an expired key takes episode 3 off the list, whereas single play
    // lists it without one.
    [Theory]
    [InlineData("2030/05/15 13:00:00", SATISFIED, new long[] { 3, 4 })]
    [InlineData("2030/05/15 12:00:00", EXPIRED, new long[] { 4 })]
    public void A_key_opens_its_episode_until_the_moment_it_ends(
        string end, UIQuestConstant.EpisodeCondition condition, long[] forRooms)
    {
        Owned.questChapters = [new() { masterQuestChapterId = 31, expiredAt = Unix(end) }];

        Assert.Equal(condition, Chapters.Require(31).QuestEpisode.EpisodeCondition);
        Assert.Equal(forRooms, Listed(GameMode.MULTI));
    }

    // The limits are inclusive: 60 seconds is still S, 61 is A, 120 is B and 121 is C. Without a
    // clear the rank is Invalid, even though a time of 0 would otherwise be within S.
    [Theory]
    [InlineData(1, 60, QuestTimeRank.RankS)]
    [InlineData(1, 61, QuestTimeRank.RankA)]
    [InlineData(1, 120, QuestTimeRank.RankB)]
    [InlineData(1, 121, QuestTimeRank.RankC)]
    [InlineData(0, 0, QuestTimeRank.Invalid)]
    public void The_rank_of_a_clear_time(int clears, int time, QuestTimeRank rank)
    {
        Owned.questChapters = [Cleared(11) with { clearCount = clears, clearTime = time }];
        Assert.Equal(rank, Chapters.Require(11).QuestTimeRank);
    }

    private static Struct.QuestChapter Cleared(long id) =>
        new() { masterQuestChapterId = id, playCount = 1, clearCount = 1 };

    private void Store(Struct.QuestChapter row) => Game.Await(Chapters.UpdateDataAsync(row));

    // Joins the tabs in the order of the table, so the expected ids check the order of the
    // episodes as well as which ones are there.
    private IEnumerable<long> Listed(GameMode mode) =>
        Chapters.GetQuestEpisodeTableSync(mode).Values.SelectMany(tab => tab).Select(one => one.MasterQuestEpisodeId);
}
