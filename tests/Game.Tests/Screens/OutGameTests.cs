using System.Collections.Concurrent;
using Tarnel.ApiSchema.Struct;
using Tarnel.Engine.Driving;
using Tarnel.Master;
using static Tarnel.Models.UIIndex;
using UserGets = Tarnel.ApiSchema.Payload.Response.Api.User.Gets;

namespace Tarnel.Tests.Screens;

public sealed class OutGameTests
{
    /// <summary>The screens, and the jumps that lead there.</summary>
    private static readonly Dictionary<string, int[]> Screens = new()
    {
        ["HomeScreen"] = [0, 2, 32, 46, 47, 24, 54, 57, 65, 66, 9999],
        ["Quest"] = [3, 4, 5, 6, 7, 12, 35, 38],
        ["Tower"] = [34, 36],
        ["Abyss"] = [37, 39],
        ["MultiTop"] = [8, 9, 10, 11, 13, 14, 15],
        ["Parties"] = [16, 22, 67],
        ["Formation"] = [17, 48],
        ["SupportFormation"] = [18, 19, 20, 21],
        ["CharacterCollection"] = [23, 25, 28, 29, 33, 68],
        ["Refine"] = [26, 27, 49],
        ["Shop"] = [30, 60, 51, 52],
        ["Profile"] = [31, 45],
        ["Lottery"] = [40],
        ["PresentBox"] = [41],
        ["ItemCollection"] = [42],
        ["Friend"] = [43],
        ["FriendInvitation"] = [44],
        ["Blacksmith"] = [50],
        ["EquipmentRefine"] = [63],
        ["EquipmentSale"] = [64],
        ["Mission"] = [53],
        ["MemoryGems"] = [55, 56, 58, 59],
        ["Identity"] = [61, 62],
    };

    [Fact]
    public void A_new_day_is_told_before_the_game_starts_over_once()
    {
        using var game = TestGame.AtHome();
        game.Server!.MoveClock(TimeSpan.FromDays(1));
        game.Await(game.Get<UserService>().GetBridgeToken());

        game.Drive("click UIHomeView/gift", "wait UIPresentBoxTopVIew", "click UIFrontView/backButton");
        game.Drive("contains UIGenericModal/message day", "pause 3");
        Assert.Equal("OutGame", game.Screen);
        game.Drive("click UIGenericModal/negativeButton");

        game.ReachTitle();
    }

    [Fact]
    public void Every_index_opens_its_screen()
    {
        using var game = TestGame.AtHome();
        using var log = Log.Capture();
        foreach (var (screen, indices) in Screens)
        {
            foreach (var index in indices) Assert.Equal((index, screen), (index, game.JumpTo((UIIndex)index)));
        }
        Assert.DoesNotContain(log.Lines, line => line.Level == LogLevel.Error);
    }

    /// <summary>Its ring takes a moment to go, in which the header is still there.</summary>
    [Fact]
    public void Nothing_opens_over_a_hub_from_which_the_player_has_chosen_a_way()
    {
        using var game = TestGame.Veteran();
        foreach (var hub in new[] { ShopTop, FormationTop, RefineTop, BlacksmithTop })
        {
            game.JumpTo(hub);
            game.Drive("pause 1", $"click UI{hub}View/item01/button", "tap 1422 64", "pause 2");
            Assert.DoesNotContain(game.World.Scenes.All<UIHcShopTopModal>(), shop => shop.IsActive());
            Assert.DoesNotContain(game.World.Scenes.All<UIScriptedView>(), ring => ring.IsActive());
            game.Drive("click UIFrontView/gemButton", "wait UIHcShopTopModal", "key Escape", "gone UIHcShopTopModal");
        }
    }

    [Theory]
    [InlineData(TPLanguage.EnglishCode)]
    [InlineData(TPLanguage.JapaneseCode)]
    [InlineData(TPLanguage.ChineseCode)]
    [InlineData(TPLanguage.KoreanCode)]
    [InlineData(TPLanguage.GermanCode)]
    [InlineData(TPLanguage.FrenchCode)]
    public void Every_screen_can_be_read_and_left_by_Escape(string language)
    {
        using var game = TestGame.Veteran();
        game.Await(game.Get<LanguageSwitch>().SwitchAsync(TPLanguage.GetLanguage(language)!));
        LuaScriptManager.Instance.BlockPlayAdventure = true;
        var faults = new List<string>();
        foreach (var (screen, indices) in Screens)
        {
            game.JumpTo((UIIndex)indices[0]);
            game.Drive("pause 1.5");
            foreach (var view in game.World.Scenes.All<UIClassBase>()) faults.AddRange(TextCheck.Find(view.Object));
            if (screen == "HomeScreen") continue;
            game.Drive("key Escape", "pause 1");
            if (game.Place == screen) faults.Add($"Escape doesn't leave {screen}");
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults.Distinct()));
    }

    [Fact]
    public void The_screen_that_a_battle_names_counts_first_and_each_is_told_what_to_show()
    {
        using var game = TestGame.AtHome();
        var info = game.Get<UserInfo>();

        info.currentQuestInfo.Select(game.Get<Masters>().QuestEpisode.Require(210010001100));
        info.currentUIInfo.GoAfterBattle(QuestChapterSelect);
        Assert.Equal("Quest", game.JumpTo(ShopTop));
        Assert.Equal(QuestViewType.QuestChapterSelect, info.currentQuestInfo.CurrentQuestViewType);
        Assert.Equal((None, None), (info.currentUIInfo.SelectedIndex, info.currentUIInfo.OutGameTransitionIndex));

        game.JumpTo(MemoryGemLimitBreak);
        Assert.Equal(MemoryGemSelectionConfig.MemoryGemSelectionType.LimitBreak,
            game.World.Scenes.All<MemoryGemListState>().Single().Config.SelectionType);
    }

    [Fact]
    public void Of_two_jumps_at_once_the_first_counts_and_the_next_one_is_heard_again()
    {
        using var game = TestGame.AtHome();

        game.World.Messages.Publish(new OutGameTransition(UIIndex.Lottery));

        Assert.Equal("Lottery", game.JumpTo(Friend));
        Assert.Equal("Friend", game.JumpTo(Friend));
    }

    [Fact]
    public void The_header_counts_stamina_up_and_follows_the_wallets()
    {
        using var game = TestGame.AtHome();
        var statuses = game.Get<UserStatusRepository>();
        var held = statuses.GetUserStatus().userStatus;
        var interval = game.Get<Masters>().Define("STAMINA_RECOVERY_TIME");
        var almost = DateTimeService.CurrentUnixTime() - interval + 3;
        var gold = game.Get<PointRepository>().GetGoldSync()!.MasterPointId;

        game.Await(statuses.UpdateDataAsync(
            held with { stamina = held.stamina! with { quantity = 7, lastUpdatedTime = almost } }));
        game.Drive("expect currentStamina 7", "contains staminaCountdown 00:0", "pause 4", "expect currentStamina 8");

        game.Await(game.Get<PointRepository>().UpdateDataAsync(
            new Point { masterPointId = gold, quantity = 12_345_678 }));
        game.Await(game.Get<GemUpdater>().UpdateDataAsync(new Gem { freeAmount = 10_000_000 }));
        game.Drive("expect lucreAmount \"12,345,678\"", "expect gemAmount \"9,999,999+\"");
    }

    [Fact]
    public void No_button_of_the_header_leaves_the_touches_locked()
    {
        using var game = TestGame.AtHome();

        game.Get<UserInfo>().SetTutorialPlaying(true);
        game.Drive("click UIFrontView/menuButton", "click staminaButton", "contains UIGenericModal/message awake");
        game.Drive("wait UIGenericModal", "key Escape", "gone UIGenericModal");
        game.Drive("click gemButton", "pause 0.6", "key Escape");

        game.Drive("click UIHomeView/gift", "gone UIHomeView");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_interrupted_quest_is_offered_once(bool resumes)
    {
        using var game = TestGame.AtHome();
        var chapter = game.Get<QuestChapterRepository>().GetSync(chapter => chapter.questStages is [])!;
        game.Await(game.Get<CompositeRepositoryLoader<UserGets>>().GetOrLoadAsync())!.questStatuses =
        [
            new() { masterQuestChapterId = chapter.MasterQuestChapterId, friendSupporters = [new() { userId = 7 }] },
        ];

        game.World.Messages.Publish(new OutGameTransition(UIIndex.Lottery));
        game.Drive("wait UIGenericModal", "tap 40 1000", "pause 0.6", "shown UIGenericModal");
        game.Drive($"click UIGenericModal/{(resumes ? "positive" : "negative")}Button", "pause 1");

        var info = game.Get<UserInfo>();
        Assert.Equal(resumes ? "Battle" : "Lottery", game.Place ?? game.Screen);
        Assert.Equal(resumes ? chapter.MasterQuestChapterId : 0, info.currentQuestInfo.masterQuestChapterId);
        Assert.Equal(resumes ? 7 : 0, info.currentPartyInfo.questFriendSupporterInfo.userId);
        if (!resumes) Assert.Equal("Friend", game.JumpTo(Friend));
    }

    [Fact]
    public void Large_views_are_made_ahead_after_the_title_and_those_of_quests_after_a_battle()
    {
        var (quests, parties) = (new CountedViews(IsForQuests: true), new CountedViews(IsForQuests: false));
        using var game = TestGame.AtHome(prepare: it =>
        {
            it.Container.BindInstance<IViewWarmUp>(quests);
            it.Container.BindInstance<IViewWarmUp>(parties);
        });
        game.Await(Wait.Until(() => !UIViewPool.NeedCreateFullCache));
        game.JumpTo(UIIndex.Lottery);
        game.JumpTo(Home);
        Assert.Equal((1, 1), (quests.Fills, parties.Fills));

        game.Get<UserInfo>().currentUIInfo.GoAfterBattle(QuestEpisodeSelect);
        game.JumpTo(Home);

        Assert.Equal((2, 1), (quests.Fills, parties.Fills));
        Assert.False(game.Root.IsShowingLoading());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_was_loaded_ahead_outlasts_the_sign_in_only_with_its_catalogue(bool isStillInUse)
    {
        using var game = TestGame.AtTitle();
        var templates = game.Get<TemplatesAhead>();
        game.Await(templates.LoadAsync());
        var locations = game.Get<AddressableAssetLocationManager>();
        if (!isStillInUse) locations.SetActiveResourceLocator(new Catalog("newer", []));

        foreach (var resource in game.Container.ResolveAll<IRunResource>()) resource.Release();

        Assert.Equal(isStillInUse, IsLoaded());
        templates.LetGo();
        Assert.False(IsLoaded());

        bool IsLoaded() => game.Get<AssetStore>().Loaded.Contains(UIAssetLoader<UIPartyBuildView>.Address);
    }

    [Fact]
    public void A_player_who_has_chosen_no_hero_plays_the_woman()
    {
        using var game = TestGame.AtHome();
        var user = game.Get<UserService>();
        game.Await(user.Update(gender: 0));
        Assert.Equal(0, user.GetSync()!.Gender);

        Assert.Equal("HomeScreen", game.JumpTo(Home));

        Assert.Equal((2, "B"), (user.GetSync()!.Gender, game.Preferences.GetString("SelectGender", "")));
    }

    [Fact]
    public void A_screens_dialog_goes_with_it()
    {
        using var game = TestGame.AtHome();
        game.Drive("click staminaButton", "wait UIGenericModal");

        game.JumpTo(Friend);

        game.Drive("gone UIGenericModal 1", "click UIFrontView/backButton", "wait UIHomeView");
    }

    [Fact]
    public void Co_op_parties_with_a_gap_are_sent_as_they_stand_and_only_once()
    {
        using var game = TestGame.AtHome();
        var parties = game.Get<MultiPartyRepository>();
        game.Await(parties.LoadAsync());
        var members = parties.GetCurrentParty()!.FindCharacterIds().ToArray();
        parties.NeedForceSetAsync = true;

        game.World.Scenes.All<OutGameState>().Single().CheckForceSyncMultiParty();

        Assert.True(game.World.StepUntil(() => !parties.NeedForceSetAsync, 600));
        Assert.Equal(members, parties.GetCurrentParty()!.FindCharacterIds());
    }

    [Theory]
    [InlineData(ServerCondition.Stopped, 0)]
    [InlineData(ServerCondition.Stopped, 6)]
    [InlineData(ServerCondition.Maintenance, 3)]
    public void A_server_that_fails_on_the_way_in_leads_to_a_title_that_works(ServerCondition condition, int frames)
    {
        using var game = TestGame.AtHome();
        game.ReturnToTheTitle();
        game.Drive("click UITitleView/touchArea");
        game.WaitForScreen("OutGame");
        for (var i = 0; i < frames; i++) game.World.Step();
        game.Server!.Condition = condition;

        game.Drive("wait UIGenericModal 10", "click UIGenericModal/negativeButton");
        game.Server.Condition = ServerCondition.Open;
        game.ReachTitle();

        game.Drive("click UITitleView/touchArea", "wait UIHomeView", "click UIHomeView/gift", "gone UIHomeView");
    }

    /// <summary>Ways to a screen that keeps something until it is left, and the route by which it saves that.</summary>
    public static readonly TheoryData<string[], string> Keepers = new()
    {
        {
            [
                "click UIHomeView/character/button", "wait UICharacterCollectionView", "click characters/cell2/button",
                "wait UICharacterDetailsView", "pause 0.5", "click itemLock", "pause 0.5",
            ],
            "api/character/sets"
        },
        {
            [
                "click UIHomeView/formation/button", "wait UIPartyFormationView", "click UIPartyFormationView/rightArrow",
                "pause 0.5",
            ],
            "api/party/sets"
        },
    };

    [Theory, MemberData(nameof(Keepers))]
    public void What_a_screen_keeps_until_it_is_left_is_sent_as_the_window_closes(string[] way, string route)
    {
        var served = new ConcurrentQueue<string>();
        using var game = new TestGame(withServer: true, serve: options => options with { Log = served.Enqueue });
        game.Await(game.Container.Create<QuickStart>().RunAsync(PlayerStart.Veteran));
        game.Drive(way);
        Assert.DoesNotContain(served, IsAnswer);

        game.World.Dispose();

        Assert.True(SpinWait.SpinUntil(() => served.Any(IsAnswer), TimeSpan.FromSeconds(10)));

        bool IsAnswer(string line) => line.Contains(route + " 0 ");
    }

    /// <summary>Else the answer would have it fetched again before he has signed in, perhaps on another day.</summary>
    [Theory, MemberData(nameof(Keepers))]
    public void The_title_forgets_the_players_data_only_after_a_slow_server_has_saved_it(string[] way, string route)
    {
        using var game = new TestGame(withServer: true, serve: options => options with { Log = Dawdle });
        game.Await(game.Container.Create<QuickStart>().RunAsync(PlayerStart.Veteran));
        game.Drive(way);

        game.ReturnToTheTitle();

        game.Drive("pause 1");
        Assert.False(game.Get<UserStatusRepository>().Initialized || game.Get<CharacterRepository>().Initialized);

        void Dawdle(string line)
        {
            if (line.Contains(route)) SpinWait.SpinUntil(() => false, 400);
        }
    }

    [Fact]
    public void A_load_that_is_given_up_during_the_set_up_leads_to_the_title()
    {
        using var game = TestGame.AtTitle(prepare: it => it.Container.BindInstance<IRunResource>(new Refused()));

        game.Drive("click UITitleView/touchArea");

        game.ReachTitle();
    }

    private sealed class Refused : IRunResource
    {
        public void Release() { }
        public Task PrepareAsync() => Task.FromCanceled(new CancellationToken(canceled: true));
    }

    private sealed record CountedViews(bool IsForQuests) : IViewWarmUp
    {
        public int Fills { get; private set; }

        public IEnumerable<Task> Create() => [Wait.Frames(3)];
        public Task FillAsync() => Task.FromResult(++Fills);
    }
}
