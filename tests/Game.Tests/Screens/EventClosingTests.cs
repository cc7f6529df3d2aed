using Tarnel.Battle;
using Tarnel.Master;
using Tarnel.Tests.Battle;
using Tarnel.Tests.Server;
using static Tarnel.BattleSwitches;

namespace Tarnel.Tests.Screens;

/// <summary>Tower, abyss and ranking when they close, fail to load or are broken off.</summary>
public sealed class EventClosingTests : IDisposable
{
    private const long Tower = 210010003100, Well = 210010003200, Relay = 210010004300;
    private const string Label = "release.fair.errands", Close = "click UIGenericModal/negativeButton";
    private const string Back = "click UIFrontView/backButton", Yes = "click UIGenericModal/positiveButton";
    private const string Start = "click UIQuestSortiePrepView/playButton/button";

    private readonly string _closesAt = new ManualTime().Now.AddMinutes(5).ToString("yyyy/MM/dd HH:mm:ss");
    private readonly TemporaryFolder _folder = new();
    private TestBattle? _battle;

    private TestGame Game => _battle!.Game;
    private QuestInfo Quest => _battle!.Quest;
    private int Plays => Game.Get<UserAbyssRepository>().GetSync(Well)!.RemainingChallengeCount;
    private BattleEnemyData Boss => _battle!.Battle.Enemies[0];

    public void Dispose()
    {
        _battle?.Dispose();
        _folder.Dispose();
    }

    [Theory]
    [InlineData(Tower)]
    [InlineData(Well)]
    [InlineData(Relay)]
    public void One_that_closes_says_so_in_the_sortie_and_on_its_screen_and_lets_the_player_go_on(long episode)
    {
        Begin(ClosingSoon);
        ToTheTop(episode);
        Tap(episode);
        Game.Drive("wait UIQuestSortiePrepView", "pause 0.5");
        EndIt();
        Game.Drive(Start, Close, "gone UIGenericModal", "pause 1");
        Game.Drive(Start, "contains UIGenericModal/message ended", Close, "wait UIQuestEpisodeView", "pause 1");
        Game.Drive(Back, "gone UIQuestEpisodeView");
        if (episode == Relay) return;
        Assert.Equal("Quest", Game.JumpTo(IndexOf(episode)));
    }

    [Theory]
    [InlineData(Tower)]
    [InlineData(Well)]
    public void A_floor_of_one_that_has_closed_leads_away(long episode)
    {
        Begin(ClosingSoon);
        ToTheTop(episode);
        EndIt();
        Game.Await(Game.Get<UserService>().GetBridgeToken());
        Tap(episode);
        Game.Drive("contains UIGenericModal/message ended", Close, "wait UIQuestEpisodeView");
        Assert.Equal("Quest", Game.Place);
    }

    [Theory]
    [InlineData(Tower)]
    [InlineData(Well)]
    public void Its_shop_that_has_closed_says_so(long episode)
    {
        Begin(new()
        {
            ["MasterRelease"] = ClosingSoon["MasterRelease"],
            ["MasterExchangeShop"] = row => row["ReleaseLabel"] = Label,
        });
        ToTheTop(episode);
        EndIt();
        Game.Await(Game.Get<UserService>().GetBridgeToken());
        Game.Drive("click exchangeButton", "wait UIGenericModal", Close, "gone UIGenericModal", "see exchangeButton");
    }

    [Theory]
    [InlineData(Tower)]
    [InlineData(Well)]
    [InlineData(Relay)]
    public void A_battle_that_outlasts_its_event_counts(long episode)
    {
        Begin(ClosingSoon);
        ToTheTop(episode);
        var clears = ClearsOf(episode + 1);
        _battle!.Start(episode + 1);
        EndIt();
        Win();
        Assert.Equal(clears + 1, ClearsOf(episode + 1));
        Game.Drive("click UIQuestResultView/nextButton");
        if (episode != Well) Game.Drive("click UIQuestRewardResultModal/okButton");
        if (episode == Tower) Game.Drive("click UIMissionRewardReceiveModal/okButton");
        Game.WaitForScreen("OutGame");
        Game.Drive("wait UIQuestEpisodeView 30", "pause 1");
        _battle.AssertNoErrors();
    }

    [Theory]
    [InlineData(Tower)]
    [InlineData(Well)]
    [InlineData(Relay)]
    public void A_battle_that_outlasts_its_day_counts(long episode)
    {
        Begin();
        ToTheTop(episode);
        var clears = ClearsOf(episode + 1);
        _battle!.Start(episode + 1);
        Game.Server!.MoveClock(TimeSpan.FromDays(1));
        Win();
        Assert.Equal(clears + 1, ClearsOf(episode + 1));
        _battle.AssertNoErrors();
    }

    [Fact]
    public void A_ranking_that_is_not_shown_any_more_leads_back_and_one_without_entries_opens()
    {
        var edits = ClosingSoon;
        edits["MasterEvent"] = row => row["ReleaseLabel"] = row["ResultReleaseLabel"] = Label;
        edits["MasterEventRankingScore"] = row => row["MasterQuestEpisodeId"] = 404L;
        Begin(edits);
        ToTheTop(Relay);
        Game.Drive("click rankingButton", "wait UIRankingConfirmView", "pause 0.5");
        Assert.Empty(Game.World.Scenes.All<UIRankingConfirmView>().Single().entity.rankingPartyCells!);
        Game.Drive("scrollup rankingPartyCells 20", "scrolldown rankingPartyCells 20", "pause 0.5");
        Game.Drive(Back, "wait UIQuestSelectionView", "pause 0.5");
        EndIt();
        Game.Drive("click rankingButton", Close, "pause 2");
        Game.Drive("contains UIGenericModal/message ended", Close, "wait UIQuestEpisodeView");
    }

    [Fact]
    public void A_challenge_that_finds_no_server_costs_one_play_when_it_is_back_and_the_next_day_brings_it_back()
    {
        Begin();
        Game.JumpTo(UIIndex.Abyss);
        Game.Server!.Condition = ServerCondition.Stopped;
        Game.Drive("click challengeButton", "click UIAbyssChallengeConfirmModal/okButton", "wait UIGenericModal 30");
        Game.Server.Condition = ServerCondition.Open;
        Game.Drive(Yes, "gone UIGenericModal", "pause 1");
        Assert.Equal(2, Plays);

        Game.Server.MoveClock(TimeSpan.FromDays(1));
        Game.Drive("click retreatButton", Yes, "gone UIGenericModal", "pause 1", "click challengeButton",
            "click UIAbyssChallengeConfirmModal/okButton", "contains UIGenericModal/message day", Close);
        Game.ReachTitle();
        Game.Drive("click UITitleView/touchArea");
        Game.WaitForScreen("OutGame");
        Game.SkipTheNewsOfTheDay();
        Game.WaitForHome();
        Game.JumpTo(UIIndex.Abyss);
        Assert.Equal(3, Plays);
    }

    [Fact]
    public void A_game_that_is_killed_at_the_boss_of_the_abyss_goes_on_with_his_old_wounds()
    {
        Begin();
        ToTheTop(Well);
        foreach (var floor in new[] { 1, 2 }) Game.Await(_battle!.Quick.ClearAsync(Well + floor));
        Game.Await(_battle!.Quick.ChooseAsync(Well + 3));
        var (quests, enemies) = (Game.Get<QuestDomainService>(), Quest.GetQuestAllEnemies());
        Game.Await(quests.RequestQuestStartAsync(Well + 3, enemies, null, null, false));
        enemies[0].damage = 30_000;
        Game.Await(quests.RequestQuestFinishAsync(Well + 3, new() { Enemies = [.. enemies] }));

        _battle.Start(Well + 3);
        var (hp, stage) = (Boss.CurrentHp, Quest.currentStageIndex);
        Assert.True(hp < Boss.OriginHp);
        Boss.Ctrl!.Parameters.OnDamage(hp / 2);
        _battle.Dispose();
        _battle = TestBattle.Resumed(_folder.Path);
        Assert.Equal((hp, stage, 2), (Boss.CurrentHp, Quest.currentStageIndex, Plays));
        Win();
        Assert.Equal([7221], Quest.finish!.abyssClearRewardIds!);
        Game.Drive("click UIQuestResultView/nextButton");
        Game.WaitForScreen("OutGame");
        Game.Drive("wait UIAbyssTopView 30");
        Assert.Equal(2, Plays);
    }

    [Fact]
    public void A_tower_that_is_split_by_difficulty_keeps_each_tab_and_returns_to_that_of_the_floor()
    {
        Begin(new()
        {
            ["MasterQuestEpisode"] = row =>
            {
                if (row["MasterQuestEpisodeId"] is Tower) row["ChapterCategory"] = QuestChapterCategory.Difficulty;
            },
            ["MasterQuestChapter"] = row =>
            {
                if (row["MasterQuestEpisodeId"] is not Tower) return;
                var isHard = (int)row["ChapterNum"] > 4;
                row["Difficulty"] = isHard ? QuestChapterDifficulty.Hard : QuestChapterDifficulty.Normal;
                if (isHard) row["ChapterUnlockType"] = QuestChapterUnlockType.None;
            },
        });
        Game.JumpTo(UIIndex.Tower);
        Assert.Equal((2, 0), Listed());
        Game.Drive("click UITowerTopView/veryHardTab", "pause 0.6");
        Assert.Equal(0, Listed().Count);
        Game.Drive("click UITowerTopView/hardTab", "pause 0.6");
        Assert.Equal((6, 5), Listed());
        Game.World.Scenes.All<UITowerTopView>().Single().entity.collection.onClickFocusedCell!(2);
        Game.Drive("wait UIQuestSortiePrepView", "pause 0.5", Back, "wait UITowerTopView", "pause 0.5");
        Assert.Equal((6, Tower + 7), (Listed().Count, Quest.masterQuestChapterId));
        Game.Drive("click UITowerTopView/normalTab", "pause 0.6");
        Assert.Equal((2, 0), Listed());

        (int Count, int Focus) Listed()
        {
            var list = Game.World.Scenes.All<UITowerTopView>().Single().entity.collection;
            return (list.cells.Length, list.focusedIndex);
        }
    }

    private int ClearsOf(long chapter) => Game.Get<QuestChapterRepository>().Require(chapter).questChapter.clearCount;

    private RowEdits ClosingSoon => new()
    {
        ["MasterQuestChapter"] = CloseWithTheLabel,
        ["MasterAbyss"] = CloseWithTheLabel,
        ["MasterEvent"] = CloseWithTheLabel,
        ["MasterRelease"] = row =>
        {
            if (row["ReleaseLabel"] is Label) row["CloseAt"] = _closesAt;
        },
    };

    private static void CloseWithTheLabel(Dictionary<string, object> row)
    {
        if (row["MasterQuestEpisodeId"] is Tower or Well or Relay) row["ReleaseLabel"] = Label;
    }

    private void EndIt() => Game.Server!.MoveClock(TimeSpan.FromMinutes(6));

    private void Begin(RowEdits? edits = null)
    {
        _battle = new(TestGame.Veteran(directory: _folder.Path, edits: edits));
        LuaScriptManager.Instance.BlockPlayAdventure = true;
    }

    private static UIIndex IndexOf(long episode) =>
        episode == Tower ? UIIndex.Tower : episode == Well ? UIIndex.Abyss : UIIndex.QuestChapterSelect;

    private void ToTheTop(long episode)
    {
        if (episode == Well) Game.Await(Game.Get<AbyssService>().RequestAbyssStartAsync(Well));
        Quest.Select(Game.Get<Masters>().QuestEpisode.Require(episode));
        Game.JumpTo(IndexOf(episode));
        Game.Drive("pause 0.5");
        if (episode != Relay) return;
        Game.Drive("click organizationButton", "wait UIPartyFormationView", "pause 0.5");
        Game.Drive("click autoFormationButton", "click UIAutoFormationSettingModal/okButton", "pause 1");
        Game.Drive(Back, "wait UIQuestSelectionView", "pause 0.5");
    }

    private void Tap(long episode) => Game.Drive(episode switch
    {
        Tower => "click UITowerTopView/collection/cell1",
        Well => "click UIAbyssTopView/collection/cell0",
        _ => "tap 1400 560",
    });

    private void Win()
    {
        _battle!.Until(() =>
        {
            if (_battle.Step == "Playing") Do(Deed.DefeatEnemies);
            return Game.World.Scenes.All<UIQuestResultView>().Any(view => view.HasEntity && view.IsActive());
        }, "No result", 60 * 120);
        var view = Game.World.Scenes.All<UIQuestResultView>().Single();
        for (var tap = 0; tap < 100 && !view.nextButton.Object.IsActive; tap++) Game.Drive("tap 300 900", "pause 0.2");
        Game.Drive("pause 0.5");
    }
}
