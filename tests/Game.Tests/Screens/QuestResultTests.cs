using Tarnel.Battle;
using Tarnel.Tests.Battle;
using static Tarnel.BattleSwitches;

namespace Tarnel.Tests.Screens;

public sealed class QuestResultTests : IDisposable
{
    private const long Yard = 210010002101, Cellar = 210010002201, Tea = 1061001;
    private const string Yes = "click UIGenericModal/positiveButton";

    private readonly TemporaryFolder _folder = new();
    private TestBattle _battle;

    private TestGame Game => _battle.Game;
    private UserInfo Info => Game.Get<UserInfo>();
    private UIQuestResultView View => Game.World.Scenes.All<UIQuestResultView>().Single();
    private UIQuestRewardResultModal Goals => Game.World.Scenes.All<UIQuestRewardResultModal>().Single();
    private float FirstRewardAlpha => Goals.firstTimeReward.Get<CanvasGroup>()!.Alpha;
    private int Stamina => Game.Get<UserStatusRepository>().GetUserStatus().Stamina.Quantity;
    private int Gold => Game.Get<PointRepository>().GetGoldSync()!.CurrentQuantity;
    private int Gems => Game.Get<PointRepository>().GetGemSync()!.CurrentQuantity;
    private int Cost => Game.Get<QuestCampaignRepository>().GetConsumeStamina(Chapter.masterChapter);
    private UserQuestChapter Chapter => Game.Get<QuestChapterRepository>().Require(Yard);
    private int Clears => Chapter.questChapter.clearCount;

    private DateTime FullAt => ServerTime.serverTime
        + Game.Get<UserStatusRepository>().GetUserStatus().Stamina.GetTimeToFullRecover(ServerTime.serverTime);

    private static DateTime RemindedAt
    {
        get
        {
            var kept = new NotificationStackRepository();
            kept.LoadStack();
            return kept.NotificationStackDataList.Single(one => one.Text.Contains("AP")).FireUtcTime;
        }
    }

    public QuestResultTests()
    {
        _battle = new(_folder.Path);
        Game.Await(Game.Get<QuestCampaignRepository>().LoadAsync());
    }

    public void Dispose()
    {
        _battle.Dispose();
        _folder.Dispose();
    }

    [Fact]
    public void A_win_waits_for_the_server_is_paid_once_and_its_reward_is_sold_once()
    {
        _battle.Start(Yard);
        var clears = Clears;
        Game.Server!.Condition = ServerCondition.Stopped;
        Decide(Deed.DefeatEnemies, until: () => IsShown<UIGenericModal>());
        Game.Server.Condition = ServerCondition.Open;
        Game.Drive(Yes, "wait UIQuestResultView");
        TapToTheEnd();
        Assert.Equal(clears + 1, Clears);

        var reward = View.entity.reward.clearReward.rewardItem;
        var gold = Gold + reward.saleAmount;
        Game.Drive("click sellButton", Yes, "gone UIGenericModal", "pause 1");
        reward.sellButton.onClick!();
        Game.Drive(Yes, "pause 1", $"contains possessionAmount {gold:N0}");
        Assert.Equal(gold, Gold);

        var stamina = Stamina;
        foreach (var exit in new[] { View.entity.homeButton.onClick, View.entity.retryButton.onClick }) exit!();
        Game.Drive("wait UIQuestRewardResultModal");
        Assert.Equal(XIUIQuestResultFirstClearReward.HadBeforeAlpha, FirstRewardAlpha);
        ReadOfGoals();
        Game.WaitForScreen("OutGame");
        Game.WaitForHome();
        Assert.Equal(stamina, Stamina);
    }

    [Theory]
    [InlineData("next", "wait UIQuestSelectionView 30")]
    [InlineData("home", "wait UIHomeView 30")]
    [InlineData("retry", "")]
    public void All_that_a_first_win_brings_is_told_once_whichever_way_one_leaves(string button, string there)
    {
        const long reeds = 210010001103;
        _battle.Dispose();
        _battle = new(TestGame.StartedAtHome());
        foreach (var before in (long[])[reeds - 2, reeds - 1])
            Game.Await(Game.Container.Create<QuickBattle>().ClearAsync(before));
        _battle.Start(reeds);
        var (gems, gold) = (Gems, Gold);
        Decide(Deed.DefeatEnemies, until: () => IsShown<UIQuestResultView>());
        TapToTheEnd();
        var reward = View.entity.reward;
        Assert.Equal([gold, Gold], reward.goldReward.possessionAmount!);

        Game.Drive($"click {button}Button", "wait UIQuestRewardResultModal 30", "pause 3");
        var modal = Goals.entity;
        Assert.True(modal.firstTimeRewardAlreadyStamped);
        Assert.Equal(1, FirstRewardAlpha);
        string[] told =
        [
            .. modal.missionsList!.Append(modal.allCompleteReward).Where(goal => goal.achievement == 1)
                .Select(goal => goal.itemAmount!),
        ];
        var found = Game.Get<RewardLoader>().LoadDropRewards(_battle.Quest.finish!.dropRewardIds, null)
            .Where(drop => drop.Gold).Sum(drop => drop.Quantity);
        Assert.Equal(Gems - gems, reward.firstClearReward.amount + AmountOf("Gems"));
        Assert.Equal(Gold - gold, reward.goldReward.gainAmount![1] + found + AmountOf("Gold"));

        Game.Drive("click UIQuestRewardResultModal/okButton", "gone UIQuestRewardResultModal", there);
        if (button == "retry") _battle.Reach("Playing");
        if (button == "home") Game.JumpTo(UIIndex.QuestChapterSelect);
        Game.Drive("pause 1", "gone UIQuestRewardResultModal");

        int AmountOf(string name) => told.Where(line => line.StartsWith(name, StringComparison.Ordinal))
            .Sum(line => int.Parse(line.Split('×')[1].Replace(",", ""), null));
    }

    [Fact]
    public void A_party_that_grows_together_is_as_loud_as_one_level_of_one_person()
    {
        _battle.Start(Yard);
        Decide(Deed.DefeatEnemies, until: IsShown<UIQuestResultView>);
        var growth = View.playerStats.growthParty;
        growth.Set(new() { team1 = [Grown(1), Grown(2)], team2 = [Grown(11), Grown(12)] });
        HashSet<FenwaSoundHandler> heard = [];
        for (var frame = 0; frame < 600; frame++)
        {
            Game.World.Step();
            if (growth.Object.IsActive)
                heard.UnionWith(SoundManager.Instance.Module.GetActiveSources().Select(source => source.Handle!));
        }
        string[] told = [.. heard.Select(sound => sound.soundKey)];
        Assert.Single(told, "RESULT_CHARA_LEVELUP");
        Assert.Single(told, cue => cue.StartsWith("VC_ADV", StringComparison.Ordinal));

        static XIUIQuestResultGrowthPartyMember.Entity Grown(long identityId) => new()
        {
            identityId = identityId, resultLevel = [1, 4], expGauge = new() { to = 350, maxList = [0, 100, 200, 300, 400] },
        };
    }

    [Fact]
    public void A_win_is_still_told_and_paid_once_though_the_game_ends_before_its_report_or_a_day_does()
    {
        _battle.Start(Yard);
        var (clears, gold) = (Clears, Gold);
        Decide(Deed.DefeatEnemies, until: () => _battle.Step == "Clear");
        _battle.Dispose();
        _battle = new(new TestGame(withServer: true, directory: _folder.Path));
        Game.Start();
        Game.ReachTitle();
        Game.Drive("click UITitleView/touchArea", "wait UIQuestResultView 60");
        TapToTheEnd();
        Assert.Equal((clears + 1, true), (Clears, Gold > gold));

        View.entity.retryButton.onClick!();
        ReadOfGoals();
        _battle.Reach("Playing");
        Assert.Null(UnreportedWin.Of(Yard));
        Game.Server!.MoveClock(TimeSpan.FromDays(1));
        Game.Await(Game.Get<PartyDomainService>().RequestPartyGetsAsync());
        Decide(Deed.DefeatEnemies, until: IsShown<UIQuestResultView>);
        TapToTheEnd();
        Assert.Equal(clears + 2, Clears);
        _battle.AssertNoErrors();
    }

    [Fact]
    public void A_fight_that_is_taken_up_again_and_won_on_the_next_day_has_its_result()
    {
        _battle.Start(Yard);
        var clears = Clears;
        _battle.Dispose();
        _battle = new(new TestGame(withServer: true, directory: _folder.Path));
        Game.Start();
        Game.ReachTitle();
        // Whoever clicks on while he waits for it doesn't throw it away.
        Game.Drive("tapuntil 704 744 UIGenericModal 60");
        for (var i = 0; i < 5; i++) Game.Drive("tap 704 744", "pause 1");
        Game.Drive(Yes);
        _battle.Reach("Playing");
        Game.Server!.MoveClock(TimeSpan.FromDays(1));
        Game.Await(Game.Get<PartyDomainService>().RequestPartyGetsAsync());
        Decide(Deed.DefeatEnemies, until: IsShown<UIQuestResultView>);
        TapToTheEnd();
        Assert.Equal(clears + 1, Clears);
        _battle.AssertNoErrors();
    }

    /// <summary>Where it then asks whether he gives up, or fights on, which has its price.</summary>
    [Theory, InlineData(736, "UIBattleContinueConfirmModal"), InlineData(1184, "UIBattleContinueModal")]
    public void Who_clicks_on_as_his_party_falls_decides_nothing_unseen(int x, string question)
    {
        _battle.Start(Yard);
        _battle.Reach("Playing");
        Do(Deed.DefeatParty);
        var (click, gems) = ($"tap {x} 784", Gems);
        Game.Drive($"tapuntil {x} 784 UIBattleContinueConfirmModal 20");
        for (var i = 0; i < 7; i++) Game.Drive(click, "pause 1");
        Game.Drive($"see {question}/continueButton");
        Assert.Equal(gems, Gems);
        Game.Drive("pause 1.6", click, $"gone {question}");
    }

    [Fact]
    public void A_fight_that_began_before_the_day_changed_may_be_lost_bought_back_and_begun_anew_for_free()
    {
        _battle.Start(Yard);
        var gems = Gems;
        EndTheDay();
        Do(Deed.DefeatParty);
        Game.Drive("wait UIBattleContinueConfirmModal 20", "click UIBattleContinueConfirmModal/continueButton",
            "wait UIBattleContinueModal", "click UIBattleContinueModal/continueButton", "gone UIBattleContinueModal");
        Assert.True(Gems < gems);
        _battle.Run(2);
        Assert.Contains(_battle.Battle.Members, member => !member.IsDead);

        Decide(Deed.DefeatParty, until: IsShown<UIQuestResultView>);
        TapToTheEnd();
        var stamina = Stamina;
        View.entity.retryButton.onClick!();
        _battle.Reach("Playing");
        Assert.Equal(stamina, Stamina);

        Decide(Deed.DefeatEnemies, until: IsShown<UIQuestResultView>);
        TapToTheEnd();
        Game.Drive("click homeButton");
        ReadOfGoals();
        HearOfTheNewDay();
    }

    [Fact]
    public void A_series_first_sums_up_what_it_has_brought_and_then_hears_of_the_new_day()
    {
        _battle.Start(Yard);
        BeginSeries();
        EndTheDay();
        Decide(Deed.DefeatEnemies, until: IsShown<UIAutoRepeatResultModal>);
        Game.Drive("expect UIAutoRepeatResultModal/repeatCount 1",
            "expect UIAutoRepeatResultModal/endedBy \"A new day has begun.\"",
            "click UIAutoRepeatResultModal/okButton", "gone UIAutoRepeatResultModal", "click homeButton");
        HearOfTheNewDay();
    }

    [Fact]
    public void The_leader_stands_on_the_edge_of_any_window()
    {
        _battle.Start(Yard);
        Decide(Deed.DefeatEnemies, until: IsShown<UIQuestResultView>);
        TapToTheEnd();
        foreach (var size in (string[])["1280 720", "1280 800", "1024 768", "2560 1080"])
        {
            Game.Drive($"resize {size}", "pause 0.1");
            Assert.InRange(BottomOf(View.card.Object.Rect), BottomOf(View.rectTransform) - 20, BottomOf(View.rectTransform));
        }

        static float BottomOf(RectTransform rect) => rect.ToWorld(new System.Numerics.Vector3(rect.LocalRect.Min, 0)).Y;
    }

    [Theory]
    [InlineData(0, null)]
    [InlineData(1, UIConstant.BattleHint.PARTY)]
    [InlineData(1, UIConstant.BattleHint.CHARACTER_REFINE, true)]
    [InlineData(6, UIConstant.BattleHint.CHARACTER_REFINE)]
    public void Who_has_lost_reads_what_the_quest_asks_for_and_only_the_weak_are_told_what_lies_nearest(
        int lent, UIConstant.BattleHint? advice, bool hasOnlyMaterialsAtHome = false)
    {
        if (lent > 0) _battle.LendParty(lent, level: 1);
        _battle.Start(Yard);
        Decide(Deed.DefeatParty, until: () => IsShown<UIQuestResultView>());
        if (hasOnlyMaterialsAtHome) LeaveOnlyMaterialsAtHome();
        TapToTheEnd();
        Game.Drive("pause 1");
        Assert.Equal(advice, Game.World.Scenes.All<UIBattleFailedHintModal>().SingleOrDefault()?.entity.hint);
        if (advice is not null) Game.Drive("key Escape", "gone UIBattleFailedHintModal");
        Game.Drive($"expect UIQuestResultView/hint \"{Chapter.masterChapter.Tips}\"");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_ticks_an_advice_away_reads_the_nearest_other_one_until_none_is_left(bool canRise)
    {
        var told = new List<UIConstant.BattleHint>();
        _battle.LendParty(1, level: 1);
        if (!canRise) RaiseAllToTheirHighest();
        _battle.Start(Yard);
        for (var fight = 0; fight < 8; fight++)
        {
            Decide(Deed.DefeatParty, until: IsShown<UIQuestResultView>);
            TapToTheEnd();
            Game.Drive("pause 1");
            if (Game.World.Scenes.All<UIBattleFailedHintModal>().SingleOrDefault() is { } modal)
            {
                told.Add(modal.entity.hint);
                Game.Drive("click UIBattleFailedHintModal/checkBox", "key Escape", "gone UIBattleFailedHintModal");
            }
            View.entity.retryButton.onClick!();
            _battle.Reach("Playing");
        }
        Assert.Equal(UIConstant.BattleHint.PARTY, told[0]);
        if (canRise) Assert.Equal(UIConstant.BattleHint.CHARACTER_REFINE, told[1]);
        Assert.Equal(
            Enum.GetValues<UIConstant.BattleHint>().Where(hint => canRise || hint != UIConstant.BattleHint.CHARACTER_REFINE),
            told.Order());
    }

    [Fact]
    public void A_supporter_fills_the_place_of_who_stays_at_home_for_him()
    {
        _battle.LendParty(6, level: 1);
        var lent = Game.Get<CharacterRepository>().GetsSync().First();
        var supporter = new Struct.QuestFriendSupporter
        {
            userId = 7, characters = [new() { characterId = "his", masterCharacterId = lent.MasterCharacterId, level = 1 }],
        };
        Info.currentPartyInfo.questFriendSupporterInfo.questFriendSupporter = supporter;
        Info.currentPartyInfo.questFriendSupporterInfo.selectedIndex =
            Game.Get<UserStatusRepository>().GetUserStatus().userStatus.partyId;
        _battle.Start(Yard);
        Assert.Contains(
            Info.currentPartyInfo.teams.SelectMany(team => team.ValidMembers), one => one.UniqueCharacterId == "his");
        Assert.Equal(UIConstant.BattleHint.CHARACTER_REFINE, LoseAndTakeAdvice());
        Game.Drive("key Escape", "gone UIBattleFailedHintModal", "click UIQuestResultView/retryButton/button",
            "contains UIGenericModal/message \"only once\"");
    }

    [Theory]
    [InlineData(210010004201, true)]
    [InlineData(210010004301, false)]
    public void A_ranking_for_three_has_no_place_behind_them_and_the_other_is_filled_at_its_own_party(
        long chapterId, bool hasPairs)
    {
        _battle.Start(chapterId);
        BattleCharacterData[] weak =
        [
            .. Game.Get<CharacterRepository>().GetsSync().Where(one => !one.IsMaterialCharacter())
                .DistinctBy(one => one.MasterIdentityId).Take(3)
                .Select(one => new BattleCharacterData(one.MasterCharacterId, new(one, null, null, combatPower: 1))),
        ];
        Info.currentPartyInfo.teams.Clear();
        Info.currentPartyInfo.teams.AddRange(hasPairs
            ? weak.Select((one, i) => new BattleTeamData(i + 1, one, new()))
            : [new BattleTeamData(1, 1, weak[0], weak[1], weak[2], isMulti: false)]);
        var advice = LoseAndTakeAdvice();
        Assert.NotNull(advice);
        Assert.Equal(hasPairs, advice == UIConstant.BattleHint.PARTY);
        Assert.Contains("scores nothing", View.entity.hint);
        if (!hasPairs) return;
        Game.Drive("click UIBattleFailedHintModal/okButton", "wait UIQuestSortiePrepView 60");
        Assert.Equal(chapterId, _battle.Quest.masterQuestChapterId);
    }

    private UIConstant.BattleHint? LoseAndTakeAdvice()
    {
        Decide(Deed.DefeatParty, until: IsShown<UIQuestResultView>);
        TapToTheEnd();
        Game.Drive("pause 1");
        return Game.World.Scenes.All<UIBattleFailedHintModal>().SingleOrDefault()?.entity.hint;
    }

    [Theory]
    [InlineData(Deed.DefeatEnemies, 1)]
    [InlineData(Deed.DefeatParty, 0)]
    public void Once_more_begins_anew_and_is_free_only_after_a_loss(Deed end, int paid)
    {
        _battle.Start(Yard);
        Decide(end, until: () => IsShown<UIQuestResultView>());
        TapToTheEnd();
        var (left, clears) = (Stamina - paid * Cost, Clears);
        for (var tap = 0; tap < 3; tap++) View.entity.retryButton.onClick!();
        if (paid > 0) ReadOfGoals();
        _battle.Reach("Playing");
        Assert.Equal(left, Stamina);
        Assert.Equal(FullAt, RemindedAt, TimeSpan.FromMinutes(4));
        Assert.All(_battle.Battle.Members, member => Assert.False(member.IsDead));

        Decide(Deed.DefeatEnemies, until: () => IsShown<UIQuestResultView>());
        TapToTheEnd();
        Game.Drive("click nextButton", "wait UIQuestSelectionView 30");
        Assert.Equal(clears + 1, Clears);
        _battle.AssertNoErrors();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_discount_that_ends_costs_nobody_more_stamina_than_he_was_shown(bool isSeries)
    {
        PassHours(10);
        var (shown, full) = (Cost, Stamina);
        _battle.Start(Yard);
        if (isSeries)
        {
            Info.autoRepeatInfo.MostStamina = shown;
            BeginSeries();
        }
        Decide(Deed.DefeatEnemies, until: IsShown<UIQuestResultView>);
        if (!isSeries) TapToTheEnd();
        Game.Server!.MoveClock(TimeSpan.FromHours(3));
        if (!isSeries)
        {
            View.entity.retryButton.onClick!();
            ReadOfGoals();
        }
        Game.Drive("wait UIGenericModal 60", $"contains UIGenericModal/message \"now {2 * shown}.\"",
            "click UIGenericModal/negativeButton", "pause 2");
        Assert.Equal((full, 2 * shown), (Stamina, Cost));

        if (isSeries) Game.Drive("wait UIAutoRepeatResultModal");
        else
        {
            View.entity.retryButton.onClick!();
            _battle.Reach("Playing");
            Assert.Equal(full - 2 * shown, Stamina);
        }
    }

    [Fact]
    public void Who_taps_on_without_looking_presses_none_of_the_buttons_that_come_up()
    {
        _battle.Start(Yard);
        Decide(Deed.DefeatEnemies, until: IsShown<UIQuestResultView>);
        var left = Stamina;
        // Where it says that one may tap, "once more" comes up; in the middle of the screen the boosts do.
        for (var (tap, late) = (0, 0); late < 8; tap++)
        {
            Assert.True(tap < 200, "The result never ends");
            if (View.nextButton.Object.IsActive) late++;
            Game.Drive(tap % 2 == 0 ? "tap 1316 1004" : "tap 940 996", "pause 0.2");
        }
        Assert.False(IsShown<UIBoostItemModal>());
        Assert.Equal(left, Stamina);
        Game.Drive("click boostItemButton", "wait UIBoostItemModal");
    }

    [Fact]
    public void Who_reads_on_where_once_more_comes_up_pays_only_once_he_has_seen_it()
    {
        _battle.Start(Yard);
        Decide(Deed.DefeatEnemies, until: IsShown<UIQuestResultView>);
        var left = Stamina;
        for (var (tap, late) = (0, 0); late < 3; tap++)
        {
            Assert.True(tap < 20, "The result never ends");
            if (View.nextButton.Object.IsActive) late++;
            Game.Drive("tap 1262 1000", "pause 1");
        }
        Assert.Equal((true, left), (View.Object.IsActive, Stamina));

        Game.Drive("pause 1", "tap 1262 1000");
        ReadOfGoals();
        _battle.Reach("Playing");
        Assert.Equal(left - Cost, Stamina);
    }

    [Theory]
    [InlineData(0.2)]
    [InlineData(0.7)]
    public void Whoever_clicks_on_without_a_pause_repeats_the_quest_after_three_seconds(double pause)
    {
        _battle.Start(Yard);
        Decide(Deed.DefeatEnemies, until: IsShown<UIQuestResultView>);
        var (cameUp, pressed) = (double.NaN, double.NaN);
        View.entity.onShowButton += () => cameUp = Now;
        View.retryButton.Object.GetBelow<VkoUIButton>().First().onClick += () => pressed = Now;
        while (double.IsNaN(pressed))
        {
            Assert.False(Now - cameUp > 9, "The button never answers");
            Game.Drive("tap 1262 1000", $"pause {pause}");
        }
        // The buttons come in for a quarter of a second before that.
        Assert.InRange(pressed - cameUp, 3, 4.2);
    }

    private double Now => Game.World.RealClock.Time;

    [Fact]
    public void What_lay_in_a_chest_is_told_with_the_win_that_pays_it()
    {
        const long ferryBells = 210010001201, chest = 2100100012011;
        _battle.Start(ferryBells);
        EventDispatcher.I.RaiseEvent(new BattleTreasureChestEvent { TresureChestId = chest });
        Decide(Deed.DefeatEnemies, until: IsShown<UIQuestResultView>);
        var told = View.entity.reward.dropItemList.items![0];
        var held = Game.Get<RewardLoader>().LoadChestRewards([chest]).Single();
        Assert.Equal((held.Thumb, held.Quantity), (told.item.thumb, told.amount));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_quest_whose_key_has_run_out_is_not_begun_once_more(bool isSeries)
    {
        const long strongroom = 210010002301;
        var episode = Game.Get<QuestChapterRepository>().Require(strongroom).MasterQuestEpisodeId;
        Game.Await(Game.Get<QuestDomainService>().EpisodeItemUnLock(episode));
        _battle.Start(strongroom);
        if (isSeries)
        {
            Info.autoRepeatInfo.ContinueQuestFailed = true;
            BeginSeries();
            RunOut();
            Decide(Deed.DefeatParty, until: IsShown<UIAutoRepeatResultModal>);
            Assert.Single(_battle.Quest.AutoRepeatRuns);
            return;
        }
        Decide(Deed.DefeatEnemies, until: () => IsShown<UIQuestResultView>());
        TapToTheEnd();
        RunOut();
        View.entity.retryButton.onClick!();
        Game.Drive("contains UIGenericModal/message ended", "click UIGenericModal/negativeButton");
        ReadOfGoals();
        Game.Drive("wait UIQuestEpisodeView 60");

        void RunOut()
        {
            Game.Server!.MoveClock(TimeSpan.FromMinutes(31));
            Game.Await(Game.Get<PartyDomainService>().RequestPartyGetsAsync());
        }
    }

    [Fact]
    public void A_series_pays_for_no_run_while_its_window_is_minimised()
    {
        PassHours(10);
        _battle.Start(Yard);
        BeginSeries();
        Decide(Deed.DefeatEnemies, until: IsShown<UIQuestResultView>);
        var left = Stamina;
        Game.Drive("minimize", "pause 60", "restore", "shown UIQuestResultView");
        Assert.Equal(left, Stamina);
        _battle.Reach("Playing");
        Assert.Equal(left - Cost, Stamina);
    }

    [Fact]
    public void A_series_drinks_only_what_it_lacks_stops_at_its_count_and_sells_each_reward_once()
    {
        while (Stamina >= 2 * Cost) Spend();
        var (tea, gold) = (Game.Get<ItemRepository>().Require(Tea).Quantity, Gold);
        (Info.autoRepeatInfo.RepeatCountEnable, Info.autoRepeatInfo.RepeatNum) = (true, 3);
        Info.AutoRepeatRecoverItemInfo.UseRecoveryItemEnable = true;
        var summary = Repeat(Deed.DefeatEnemies);
        Assert.Equal((3, 0, 1), (summary.repeatCount, summary.failedCount, summary.recoveryStaminaCount));
        Assert.Equal(tea - 1, Game.Get<ItemRepository>().Require(Tea).Quantity);
        Assert.Equal(Gold - gold, summary.totalLucreAmount);
        Assert.Equal(
            _battle.Quest.AutoRepeatRuns.SelectMany(run => run.ClearRewards.Concat(run.Drops)).Sum(it => it.Quantity),
            summary.rewards!.Sum(cell => cell.amount));

        const string Details = "click UIAutoRepeatResultModal/detailsButton", Modal = "UIAutoRepeatResultDetailsModal";
        Game.Drive(
            Details, $"click {Modal}/cell1/sellButton", Yes, "gone UIGenericModal", "pause 1",
            $"click {Modal}/closeButton",
            $"gone {Modal}", Details, $"wait {Modal}");
        var logs = Game.World.Scenes.All<UIAutoRepeatResultDetailsModal>().Single().entity.logs!;
        Assert.Equal([false, true, false], logs.Select(log => log.clearReward.isSold));
        _battle.AssertNoErrors();
    }

    [Theory]
    [InlineData("loss", 1, "It stopped after a defeat.")]
    [InlineData("stamina", 2, "There is not enough stamina to go on.")]
    [InlineData("tries", 3, "No more tries today")]
    [InlineData("cancel", 1, "")]
    public void A_series_without_a_count_ends_in_its_summary_and_says_why(string cause, int runs, string reason)
    {
        while (cause == "stamina" && Stamina >= 3 * Cost) Spend();
        (Info.autoRepeatInfo.RepeatCountEnable, Info.autoRepeatInfo.ContinueQuestFailed) = (false, false);

        // An item that the player doesn't have is worth nothing.
        (Info.AutoRepeatRecoverItemInfo.UseRecoveryItemEnable, Info.AutoRepeatRecoverItemInfo.RecoveryItemId) =
            (true, 1);
        var summary = Repeat(cause == "loss" ? Deed.DefeatParty : Deed.DefeatEnemies, cancels: cause == "cancel",
            chapterId: cause == "tries" ? Cellar : Yard);
        Assert.Equal(
            (runs, cause == "loss" ? 1 : 0, reason), (summary.repeatCount, summary.failedCount, summary.endedBy));
        Assert.False(Info.autoRepeatInfo.IsOn);
        Game.Drive("click UIAutoRepeatResultModal/okButton", "click homeButton", "wait UIHomeView 30");
        Assert.Empty(_battle.Quest.AutoRepeatRuns);
    }

    private UIAutoRepeatResultModal.Entity Repeat(Deed deed, bool cancels = false, long chapterId = Yard)
    {
        _battle.Start(chapterId);
        BeginSeries();
        if (cancels)
        {
            Decide(deed, until: IsShown<UIQuestResultAutoRepeatModal>);
            Game.Drive("click UIQuestResultAutoRepeatModal/cancelButton");
        }
        Decide(deed, until: IsShown<UIAutoRepeatResultModal>);
        return Game.World.Scenes.All<UIAutoRepeatResultModal>().Single().entity;
    }

    private void RaiseAllToTheirHighest()
    {
        var all = Game.Get<CharacterRepository>();
        Game.Await(all.UpdateDataAsync([.. all.GetsSync().Select(one =>
            one.CopyUserData() with { level = one.CurrentMaxLevelByRarityAndLimitBreak() })]));
    }

    private void LeaveOnlyMaterialsAtHome()
    {
        const long sproutDoll = 600210901001;
        var all = Game.Get<CharacterRepository>();
        var fighters = Info.currentPartyInfo.teams.SelectMany(team => team.ValidMembers)
            .Select(member => member.UniqueCharacterId).ToHashSet();
        all.Remove(all.Models.Keys.Where(id => !fighters.Contains(id)));
        Game.Await(all.UpdateDataAsync([new() { characterId = "doll", masterCharacterId = sproutDoll, rarity = 4 }]));
    }

    private void EndTheDay()
    {
        Game.Server!.MoveClock(TimeSpan.FromDays(1));
        Game.Await(Game.Get<PartyDomainService>().RequestPartyGetsAsync());
    }

    private void HearOfTheNewDay()
    {
        Game.Drive("wait UIGenericModal 30", "contains UIGenericModal/message day",
            "click UIGenericModal/negativeButton");
        Game.ReachTitle();
    }

    private void PassHours(int hours)
    {
        Game.Server!.MoveClock(TimeSpan.FromHours(hours));
        Game.Await(Game.Get<PartyDomainService>().RequestPartyGetsAsync());
    }

    private void BeginSeries() =>
        (Info.autoRepeatInfo.IsOn, _battle.Quest.AutoRepeatPlay) = (true, AutoRepeatPlayCondition.Ongoing);

    private void Spend()
    {
        Game.Await(_battle.Quick.ChooseAsync(Yard));
        Game.Await(Game.Get<QuestDomainService>()
            .RequestQuestStartAsync(Yard, _battle.Quest.GetQuestAllEnemies(), null, null, false));
    }

    private bool IsShown<T>() where T : UIClassBase =>
        Game.World.Scenes.All<T>().Any(view => view.HasEntity && view.IsActive());

    /// <summary>Ends every fight that comes up in that way; a continue is declined.</summary>
    private void Decide(Deed deed, Func<bool> until)
    {
        for (var second = 0; !until(); second++)
        {
            Assert.True(second < 300, $"{_battle}");
            if (_battle.Step == "Playing") Do(deed);
            if (IsShown<UIBattleContinueConfirmModal>())
                Game.Drive("click retireButton", "gone UIBattleContinueConfirmModal");
            _battle.Run(1);
        }
    }

    private void ReadOfGoals() => Game.Drive(
        "wait UIQuestRewardResultModal", "pause 3", "click UIQuestRewardResultModal/okButton",
        "gone UIQuestRewardResultModal");

    private void TapToTheEnd()
    {
        for (var tap = 0; !View.nextButton.Object.IsActive; tap++)
        {
            Assert.True(tap < 100, "The result never ends");
            Game.Drive("tap 300 900", "pause 0.2");
        }
        Game.Drive("pause 0.5");
    }
}
