using Tarnel.Battle;
using Tarnel.Master;

namespace Tarnel.Tests.Screens;

public sealed class EventScreenTests : IDisposable
{
    private const long Tower = 210010003100, Well = 210010003200, Relay = 210010004300;
    private const string Back = "click UIFrontView/backButton", Yes = "click UIGenericModal/positiveButton";
    private const string Close = "click UIGenericModal/negativeButton";

    private readonly TemporaryFolder _folder = new();
    private TestGame _game;

    public EventScreenTests()
    {
        _game = TestGame.Veteran(directory: _folder.Path);
        LuaScriptManager.Instance.BlockPlayAdventure = true;
    }

    private QuestInfo Quest => _game.Get<UserInfo>().currentQuestInfo;

    public void Dispose()
    {
        _game.Dispose();
        _folder.Dispose();
    }

    [Fact]
    public void The_tower_tells_a_floors_rewards_once_and_nothing_of_another_quest()
    {
        Clear(210010002101);
        Assert.Equal("Tower", _game.JumpTo(UIIndex.Tower));
        _game.Drive("shown UITowerTopView", "gone UIQuestRewardResultModal");
        Assert.Null(Quest.finish);

        Clear(Tower + 1);
        _game.JumpTo(UIIndex.Tower);
        _game.Drive("wait UIQuestRewardResultModal", "pause 3", "click UIQuestRewardResultModal/okButton");
        _game.Drive("wait UIMissionRewardReceiveModal", "tap 30 1050", "gone UIMissionRewardReceiveModal");
        _game.JumpTo(UIIndex.Tower);
        _game.Drive("gone UIMissionRewardReceiveModal", "click UITowerTopView/collection/cell0",
            "expect UIGenericModal/message \"Clear floor 2 to open this one.\"", Close, "gone UIGenericModal",
            "pause 0.6");
        Assert.Equal((3, 1), (The<UITowerTopView>().entity.collection.cells.Length, Focus()));

        _game.Drive("click UITowerTopView/collection/cell2", "pause 0.6", "hold 1400 620", "wait UIQuestDetailsModal");
        Assert.Equal((0, Tower + 1), (Focus(), Quest.masterQuestChapterId));

        int Focus() => The<UITowerTopView>().entity.collection.focusedIndex;
    }

    [Fact]
    public void Who_finds_more_of_the_fairs_tokens_is_shown_with_what_ones_own_finds()
    {
        const long Fair = 210010004100, Ysmay = 600210205001;
        Quest.Select(_game.Get<Masters>().QuestEpisode.Require(Fair));
        _game.JumpTo(UIIndex.QuestChapterSelect);
        foreach (var (limitBreak, shown) in new[] { (0, 30), (3, 45) })
        {
            var others = _game.Get<CharacterRepository>().GetsSync(one => one.MasterCharacterId == Ysmay).ToList();
            _game.Await(_game.Get<CharacterRepository>().RemoveModelAsync([.. others]));
            _game.Await(_game.Get<DebugService>().RegisterCharacterAsync(Ysmay, limitBreak: limitBreak));
            _game.Drive("click UIQuestSelectionView/epBonusButton", "wait UIEPBonusCharacterModal");
            var values = The<UIEPBonusCharacterModal>().entity.bonusCharacterList!.Select(cell => cell.value);
            Assert.Contains(shown, values);
            _game.Drive("key Escape", "gone UIEPBonusCharacterModal", "pause 0.5");
        }
    }

    [Fact]
    public void A_wounded_boss_is_shown_and_met_so_after_a_restart()
    {
        _game.Await(_game.Get<AbyssService>().RequestAbyssStartAsync(Well));
        Clear(Well + 1);
        Clear(Well + 2);
        var quests = _game.Get<QuestDomainService>();
        _game.Await(_game.Container.Create<QuickBattle>().ChooseAsync(Well + 3));
        var enemies = Quest.GetQuestAllEnemies();
        _game.Await(quests.RequestQuestStartAsync(Well + 3, enemies, null, null, false));
        enemies[0].damage = 25_000;
        _game.Await(quests.RequestQuestFinishAsync(Well + 3, new() { Enemies = [.. enemies] }));

        Restart();
        _game.JumpTo(UIIndex.Abyss);
        var shown = The<UIAbyssTopView>().enemyInfo.entity.bossGauge.hp;
        Assert.InRange(shown, 0.3, 0.8);
        _game.Drive("pause 0.5", "click UIAbyssTopView/collection/cell2", "wait UIQuestSortiePrepView");
        _game.Drive("click UIQuestSortiePrepView/playButton/button", "wait UIBattleCockpitView 60");
        var boss = BattleManager.Instance!.Enemies[0];
        Assert.Equal(shown, (float)boss.CurrentHp / boss.OriginHp, 0.02);
    }

    [Fact]
    public void From_the_bottom_a_new_week_leads_to_the_rim_and_calls_nothing_deeper()
    {
        for (var floor = 1; floor <= 6; floor++)
        {
            if (floor is 1 or 4) _game.Await(_game.Get<AbyssService>().RequestAbyssStartAsync(Well));
            Clear(Well + floor);
        }
        Quest.ClearFinish();
        _game.JumpTo(UIIndex.Abyss);
        _game.Drive("wait UIGenericModal", Close, "gone UIGenericModal", "pause 0.5");

        _game.Server!.MoveClock(TimeSpan.FromDays(7));
        _game.ReturnToTheTitle();
        new Player(_game).GoHome();
        _game.JumpTo(UIIndex.Abyss);
        _game.Drive("see challengeButton", "pause 1", "gone UIGenericModal");
    }

    [Fact]
    public void Without_plays_a_challenge_offers_one_until_the_days_limit_locks_both_buttons()
    {
        var abyss = _game.Get<AbyssService>();
        for (var i = 0; i < 3; i++) Waste();
        for (var i = 0; i < 3; i++)
        {
            _game.JumpTo(UIIndex.Abyss);
            _game.Drive("click challengeButton", "click UIPlayCountChargeModal/okButton", "pause 1");
            _game.Drive("expect limitCount \"1 / 3\"");
            Waste();
        }
        _game.JumpTo(UIIndex.Abyss);
        Assert.True(The<UIAbyssTopView>().collection is { addButton.isLock: true, challengeButton.isLock: true });

        void Waste()
        {
            _game.Await(abyss.RequestAbyssStartAsync(Well));
            _game.Await(abyss.RequestAbyssGiveUpAsync(Well));
        }
    }

    [Fact]
    public void A_half_party_is_kept_and_the_list_grows_at_both_ends_and_remembers_a_report()
    {
        ToTheEvent();
        _game.Drive("click organizationButton", "wait UIPartyFormationView", "pause 0.5");
        _game.Drive("press 1500 560", "drag 900 560", "drag 400 560", "release", "pause 0.8");
        _game.Drive("click autoFormationButton", "click UIAutoFormationSettingModal/okButton", "pause 1");
        _game.Drive(Back, "wait UIQuestSelectionView");
        Clear(Relay + 1);
        Assert.NotNull(Quest.finish!.ranking);
        Quest.ClearFinish();
        ToTheList();
        Assert.Equal(3, Assert.Single(Rows().Single(row => row.isSelf).teams!).members!.Length);
        Assert.Equal(20, Rows().Length);
        // A little beside the bar, and down to its end.
        _game.Drive("press 1756 900", "drag 1756 1030", "release", "pause 0.6");
        Assert.Equal(40, Rows().Length);
        foreach (var way in new[] { "scrollup", "scrollup", "scrollup", "scrolldown", "scrolldown", "scrolldown" })
            _game.Drive($"{way} rankingPartyCells 200", "pause 0.6", $"{way} rankingPartyCells 1", "pause 0.3");
        Assert.Equal(Enumerable.Range(1, 61), Rows().Select(row => row.ranking));

        var rival = Rows().First(row => row.isSelf).ranking;
        Open(rival);
        _game.Drive("click reportButton", Yes, "pause 1", Close, "gone UIGenericModal");

        Restart();
        ToTheList();
        _game.Drive("click UIRankingConfirmView/missionButton", "wait UIMissionView", Back,
            "wait UIRankingConfirmView", "pause 0.3");
        Open(rival);
        Assert.True(The<UIRankingScoreResultView>().reportButton.isLock);
        Open(rival + 1);
        _game.Drive("click reportButton", "wait UIGenericModal", "gone UIGenericModal/positiveButton", Close);
        var parties = _game.Get<RankingPartyRepository>();
        _game.Await(parties.LoadAsync());
        Assert.Equal(2, parties.FindByMasterQuestEpisodeId(Relay).Single(party => party.IsSelected).PartyId);

        XIUIRankingPartyCell.Entity[] Rows() => The<UIRankingConfirmView>().entity.rankingPartyCells!;

        void Open(int behind)
        {
            Rows().Single(row => row.ranking == behind + 1).button.onClick!();
            _game.Drive("wait UIRankingScoreResultView");
        }
    }

    private void ToTheEvent()
    {
        Quest.Select(_game.Get<Masters>().QuestEpisode.Require(Relay));
        _game.JumpTo(UIIndex.QuestChapterSelect);
        _game.Drive("wait UIQuestSelectionView", "pause 0.5");
    }

    private void ToTheList()
    {
        ToTheEvent();
        _game.Drive("click rankingButton", "wait UIRankingConfirmView", "pause 0.3");
    }

    private void Clear(long chapterId)
    {
        _game.JumpTo(UIIndex.Home);
        _game.Await(_game.Container.Create<QuickBattle>().ClearAsync(chapterId));
    }

    private void Restart()
    {
        _game.Dispose();
        _game = TestGame.Veteran(directory: _folder.Path);
        LuaScriptManager.Instance.BlockPlayAdventure = true;
    }

    private T The<T>() where T : Component => _game.World.Scenes.All<T>().Single();
}
