/*
 * Exercises UserInfo and the QuestInfo it holds on a small set of episodes, stages and stories.
 * The tests set a state, often clear or reset it, and then check what survives, what is replaced
 * and what is reported just once. Those about enemies first go through LoadEnemies, which puts an
 * asset store over OneStage into the container and then has the quest load its stages. User and
 * Quest ask again at each use, so after a reset they show the new records.
 */
using System.Text;
using Tarnel.Master;
using static Tarnel.Master.QuestStoryConnectionType;

namespace Tarnel.Tests.Data;

public sealed class UserInfoTests() : DataFixture(
    """
    {
      "MasterQuestEpisode": [
        { "MasterQuestEpisodeId": 1, "MasterQuestSeasonId": 280001000001, "EpisodeType": 1 },
        { "MasterQuestEpisodeId": 2, "MasterQuestSeasonId": 280001000002, "EpisodeType": 1 },
        { "MasterQuestEpisodeId": 3, "EpisodeType": 3, "HardType": 2 } ],
      "MasterQuestStage": [
        { "MasterQuestStageId": 1, "EnemyDataPath": "two" }, { "MasterQuestStageId": 2, "EnemyDataPath": "two" },
        { "MasterQuestStageId": 3, "EnemyDataPath": "missing" } ],
      "MasterQuestStory": [
        { "MasterQuestStoryId": 1, "ConnectionType": 5, "StageNum": 2 }, { "MasterQuestStoryId": 2,
          "ConnectionType": 4 },
        { "MasterQuestStoryId": 3, "ConnectionType": 6 }, { "MasterQuestStoryId": 4, "ConnectionType": 9,
          "StageNum": 3 } ]
    }
    """)
{
    private UserInfo User => Get<UserInfo>();
    private QuestInfo Quest => User.currentQuestInfo;

    private Masters Masters
    {
        get
        {
            Game.Await(Get<Masters>().Load());
            return Get<Masters>();
        }
    }

    [Fact]
    public void The_stored_times_outlive_a_reset_in_64_bits_and_old_values_still_read()
    {
        // An old value was stored as a 32-bit int and must still be readable through the property
        // that now holds 64 bits.
        Game.Preferences.SetInt("LastUpdatedAt", 1_700_000_000);
        Assert.Equal(1_700_000_000, User.LastUpdatedAt);

        // A time in 2040 is about 2.2 billion seconds, past the int limit of 2,147,483,647, so a
        // value cut to 32 bits would fail the comparison after Clear. Being asked at 03:00 spends
        // the announcement, and at 04:00 it is due again.
        SetTime("2040/01/01 03:00:00");
        Assert.True(User.NeedsDisplayAnnouncement());
        User.Clear();
        Assert.Equal((Unix("2040/01/01 03:00:00"), false), (User.LastAnnouncedAt, User.NeedsDisplayAnnouncement()));
        SetTime("2040/01/01 04:00:00");
        Assert.True(User.NeedsDisplayAnnouncement());
    }

    [Fact]
    public void A_reset_replaces_every_record_and_lets_the_screen_sleep_again()
    {
        // The records are found by reflection, by the ending of their names, so a new public
        // property that ends in Info is covered without a change here.
        var records = typeof(UserInfo).GetProperties().Where(property => property.Name.EndsWith("Info")).ToArray();
        var before = records.Select(record => record.GetValue(User)).ToArray();
        User.SetShopTop(true);
        User.SelectCharacter("7-1");
        Quest.AutoRepeatPlay = AutoRepeatPlayCondition.Ongoing;
        Assert.True(DeviceSetting.IsNeverSleep);

        Get<DataReset>().Reset();

        Assert.All(records, (record, i) => Assert.NotSame(before[i], record.GetValue(User)));
        // The container and the user must hand out the same new QuestInfo, or code that asks the
        // one would miss what is written to the other.
        Assert.Same(User.currentQuestInfo, Get<QuestInfo>());
        Assert.Equal((true, "", false), (User.IsShopTop, User.selectedCharacterId, DeviceSetting.IsNeverSleep));
    }

    [Fact]
    public void Scenes_are_moved_between_the_stages_and_each_is_due_once()
    {
        Quest.SetStages([.. Masters.QuestStage.DataList], [.. Masters.QuestStory.DataList]);
        User.SetupAdventureData();

        // Story 3 comes before stage 1, story 2 before stage 2 and story 1 after the clear at 3.
        // The second question about stage 1 gets null, because the first has used up its scene.
        Assert.Equal(
            [null, 3, null, 2, 1],
            [Play(BeforeStageStart, 0), Play(BeforeStageStart, 1), Play(BeforeStageStart, 1), Play(BeforeStageStart, 2),
                Play(AfterStageClear, 3)]);
        Assert.True(User.CheckSpecificAdventure(SpecificInt));

        // The next quest must not answer with this one's hook.
        Quest.stories!.RemoveAt(3);
        User.SetupAdventureData();
        Assert.False(User.CheckSpecificAdventure(SpecificInt));

        // EndScene comes before the check so that a scene left over from the last call can't be
        // taken for the answer.
        long? Play(QuestStoryConnectionType at, int stage)
        {
            Quest.GoToStage(stage);
            User.EndScene();
            return User.CheckAdventure(at) ? User.currentAdventureData!.masterQuestStoryId : null;
        }
    }

    [Fact]
    public void Enemies_carry_the_servers_drops_and_each_stage_has_its_own()
    {
        LoadEnemies(stages: 2);
        Quest.Select(Masters.QuestEpisode.Require(3));
        var sent = Quest.GetQuestAllEnemies();
        // Enemy ids run on across the stages: both stages hold 11 and 12, which gives 0 to 3. The
        // one with summonData is marked as random.
        Assert.Equal([(0L, 11L, false), (1, 12, true), (2, 11, false), (3, 12, true)],
            sent.Select(e => (e.enemyId, e.masterEnemyId, e.isRandom)));
        sent[2].masterQuestDropIds = [5, 7];
        Quest.UpdateQuestEnemies(sent);

        // Stage 1 is the second one, so its first enemy is entry 2 of the flat list, the one that
        // was given drops 5 and 7.
        Quest.GoToStage(1);
        var (fallen, boss) =
            (Quest.CurrentStageEnemies!.stageEnemyDatas[0], Quest.CurrentStageEnemies.stageEnemyDatas[1]);
        (fallen.InstanceId, boss.IsAppeared) = (40, true);
        Quest.RecordEnemyDefeat(40);
        Quest.RecordEnemyDefeat(40);
        // Two reports in a row count once, because the enemy is already marked as defeated.
        // Clearing the mark lets the third count, which makes two defeats and the drops 5, 7, 5,
        // 7.
        fallen.IsDefeated = false;
        Quest.RecordEnemyDefeat(40);

        Assert.Equal([5, 7, 5, 7], Quest.CapturedQuestDropIds());
        Assert.Equal([(0, 0), (0, 0), (2, 0), (0, 900)],
            Quest.GetQuestAllEnemies(_ => 900).Select(e => (e.defeatCount, e.damage)));
        // Three entries come back for four enemies, and after that instance 40 no longer counts as
        // dropping an item.
        Quest.UpdateQuestEnemies(sent[..3]);
        Assert.False(Quest.IsItemDrop(40));
    }

    [Fact]
    public void When_a_stage_fails_to_load_the_enemies_before_stay()
    {
        LoadEnemies(stages: 1);
        var before = Quest.QuestEnemies;

        // The third stage points to a path that OneStage can't read, so the load fails after two
        // good stages. The list must only be exchanged once all are there.
        Assert.ThrowsAny<Exception>(() => LoadEnemies(stages: 3));

        Assert.Same(before, Quest.QuestEnemies);
    }

    [Fact]
    public void News_of_chapters_and_episodes_is_told_once()
    {
        var (first, later) = (Masters.QuestEpisode.Require(1), Masters.QuestEpisode.Require(2));
        Quest.SetClearedQuestChapter(9);
        Quest.SetReleasedQuestEpisode(1);
        // Clear comes between the setting and the asking, so the news has to be kept outside what
        // it empties.
        User.Clear();

        Assert.Equal([true, true, true], Checks());
        Assert.Equal([false, false, false], Checks());

        bool[] Checks() =>
            [Quest.CheckClearedQuestChapter(9), Quest.CheckReleasedQuestEpisode(first, false),
                Quest.CheckReleasedQuestEpisode(later, false)];
    }

    private void LoadEnemies(int stages)
    {
        Game.Container.Unbind<AssetStore>();
        Game.Container.BindInstance(AssetsInstaller.CreateStore(new OneStage()));
        Quest.SetStages([.. Masters.QuestStage.DataList.Take(stages)], []);
        Game.Await(Quest.LoadQuestEnemiesAsync());
    }

    /// <summary>
    /// Knows a single address, two.json, and answers any other with a failed task, which is how a
    /// missing stage file is played.
    /// </summary>
    private sealed class OneStage : IContentSource
    {
        public Task<byte[]> ReadAsync(string address, CancellationToken cancellation = default) => address == "two.json"
            ? Task.FromResult(Encoding.UTF8.GetBytes(
                """
                { "stageEnemyDatas": [
                  { "enemyId": 11, "spawnPosition": [1, 0, 2] }, { "enemyId": 12, "summonData": { "groupId": 1 } } ] }
                """))
            : Task.FromException<byte[]>(new FileNotFoundException(address));
    }
}
