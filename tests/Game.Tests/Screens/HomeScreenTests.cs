using System.Numerics;
using Tarnel.ApiSchema.Struct.Enum;
using Tarnel.Engine.Driving;
using Tarnel.Master;
using static Tarnel.MasterTutorialIds;
using static VkoUI.XIUIHomeMenuItem;
using UserGets = Tarnel.ApiSchema.Payload.Response.Api.User.Gets;

namespace Tarnel.Tests.Screens;

public sealed class HomeScreenTests
{
    private static readonly string[] Close =
        ["wait UIGenericModal", "click UIGenericModal/negativeButton", "gone UIGenericModal"];

    [Theory]
    [InlineData("en")]
    [InlineData("ja")]
    public void Every_entry_leads_to_its_screen_and_back_to_the_hero_in_the_square(string language)
    {
        using var game = TestGame.AtHome(language);
        using var log = Log.Capture();
        (string Entry, string Screen)[] ways =
        [
            ("quest", "Quest"), ("multiPlay", "MultiTop"), ("formation", "Parties"),
            ("character", "CharacterCollection"),
            ("equipment", "Blacksmith"), ("memoryGem", "MemoryGems"), ("lottery", "Lottery"), ("shop", "Shop"),
            ("mission", "Mission"), ("gift", "PresentBox"), ("friend", "Friend"), ("packItems/cell1", "BingoMission"),
        ];

        foreach (var (entry, screen) in ways)
        {
            game.Drive($"click UIHomeView/{entry}/button", "gone UIHomeView", "pause 0.6");
            Assert.Equal(screen, game.Place);
            game.Drive("key Escape");
            game.WaitForHome();
        }

        Assert.NotNull(Fadv.FadvHolder.Instance?.GetPlayableCharacterHolder());
        Assert.Equal("BGM_FIELD04", SoundManager.Instance.CurrentCueName());
        Assert.DoesNotContain(log.Lines, line => line.Level >= LogLevel.Warning);
    }

    [Fact]
    public void Taps_upon_taps_open_one_thing()
    {
        using var game = TestGame.AtHome();

        game.Drive([.. Enumerable.Repeat("tap 1820 190", 3), "wait UIWebViewModal"]);
        Assert.Single(game.World.Scenes.All<UIWebViewModal>());
        game.Drive("key Escape", "gone UIWebViewModal");

        game.Drive("tap 1716 880", "tap 1716 880", "tap 136 960", "gone UIHomeView", "pause 0.6");
        Assert.Equal("Quest", game.Place);
        game.Drive("tap 80 60", "tap 80 60", "wait UIHomeView", "pause 1");
        Assert.Single(game.World.Scenes.All<UIHomeView>());
    }

    [Fact]
    public void A_click_on_somebody_leads_the_hero_there_and_they_talk()
    {
        using var game = TestGame.AtHome("en");
        game.WaitForVillagers();
        ClickOn(game, "Pell");
        game.Drive("wait UIAdvTalkWindow 8");
    }

    /// <summary>However one comes home, also from a door that was walked to.</summary>
    [Fact]
    public void The_menus_answer_only_while_they_are_seen()
    {
        using var game = TestGame.AtHome("en");
        game.WaitForVillagers();
        var party = game.World.Scenes.All<UIHomeView>().Single().formation.Object;
        var place = new ObjectStage(game.World).PlaceOf(party);
        Assert.True(Answers());

        game.Drive("keydown D", "pause 0.5");
        Assert.False(Answers());
        game.Drive("keyup D", "pause 1");
        Assert.True(Answers());

        game.Drive("keydown D", "see Balloon_Letterbox/button 20", "click Balloon_Letterbox/button", "keyup D",
            "wait UIGenericModal", "click UIGenericModal/positiveButton", "gone UIHomeView", "pause 0.6", "key Escape");
        game.WaitForHome();
        Assert.True(Answers());

        bool Answers()
        {
            var hits = new List<PointerHit>();
            game.World.Pointers.FindAt(place, hits);
            return hits.Exists(hit => hit.Object.GetAbove<UIHomeView>() is not null);
        }
    }

    [Fact]
    public void A_click_on_somebody_never_leads_to_who_stands_below_the_camera()
    {
        using var game = TestGame.AtHome("en");
        game.WaitForVillagers();
        var (square, camera) = (Fadv.FadvHolder.Instance!, game.World.Cameras.Main!);
        var (hero, twin) = (square.GetPlayableCharacterHolder()!, square.FindPerson("AnotherQvx")!.Transform.Position);
        var ahead = (hero.Transform.Position - camera.Transform.Position).Flat() + new Vector2(0, 0.3f);
        hero.SetPosition(twin + ahead.AtHeight());
        game.Drive("pause 4");
        Assert.True(camera.WorldToScreen(twin).Z > 0 && camera.WorldToScreen(twin + 1.9f * Vector3.UnitY).Z < 0);

        ClickOn(game, "Calder");

        game.Drive("wait UIAdvTalkWindow 8", "expect UIAdvTalkWindow/name \"Calder\"");
    }

    /// <summary>By keys alone: no question lies over open words, and none waits for the mouse.</summary>
    [Fact]
    public void Escape_reads_a_talk_on_and_enter_goes_through_a_door()
    {
        using var game = TestGame.AtHome("en");
        game.WaitForVillagers();
        game.Drive("keydown D", "keydown W", "see Balloon_Pell/button 20", "keyup D", "keyup W", "key Enter",
            "key Escape", "wait UIAdvTalkWindow");
        for (var presses = 0; Fadv.FadvFieldObjectHolder.Instance!.IsLockNovelTalk; presses++)
        {
            Assert.InRange(presses, 0, 8);
            game.Drive("pause 0.6", "key Escape", "pause 0.3");
            Assert.DoesNotContain(game.World.Scenes.All<UIGenericModal>(), dialog => dialog.Object.IsActive);
        }
        game.Drive("see UIHomeView/quest/button");

        game.Drive("keydown D", "see Balloon_Letterbox/button 20", "keyup D", "key Enter", "wait UIGenericModal",
            "keydown Enter", "gone UIHomeView", "pause 1", "keyup Enter");
        Assert.NotEqual("HomeScreen", game.Place);
    }

    [Fact]
    public void Escape_leads_to_the_title_and_nothing_of_the_village_stays_behind()
    {
        using var game = TestGame.AtHome();
        using var log = Log.Capture();
        var counts = new List<string>();

        game.Drive(["key Escape", .. Close, "pause 0.6"]);
        for (var round = 0; round < 3; round++)
        {
            game.Drive("key Escape", "wait UIGenericModal", "click UIGenericModal/positiveButton");
            game.ReachTitle();
            Assert.Null(Fadv.FadvHolder.Instance);
            Assert.Empty(game.World.Scenes.All<UIFrontView>());
            game.Drive("click UITitleView/touchArea");
            game.WaitForHome();
            game.WaitForVillagers();
            // Eyes get their fader at their first blink, which comes by chance.
            var kinds = game.World.Scenes.All<Component>().Where(c => c is not ScaleFader)
                .CountBy(c => c.GetType().Name);
            counts.Add(string.Join('\n', kinds.OrderBy(kind => kind.Key)));
        }

        Assert.All(counts, count => Assert.Equal(counts[0], count));
        Assert.DoesNotContain(log.Lines, line => line.Level == LogLevel.Error);
    }

    [Fact]
    public void A_server_that_has_stopped_on_the_way_home_can_be_tried_again()
    {
        using var game = TestGame.AtHome();
        game.JumpTo(UIIndex.Lottery);
        game.Server!.Condition = ServerCondition.Stopped;

        game.Drive("click UIFrontView/backButton", "wait UIGenericModal 10", "pause 1");
        Assert.True(game.Root.IsShowingLoading());
        // Whoever is asked the same again can answer as quickly.
        for (var tries = 0; tries < 3; tries++)
            game.Drive("tap 1216 744", "gone UIGenericModal", "wait UIGenericModal", "pause 0.4");
        game.Server.Condition = ServerCondition.Open;

        game.Drive("click UIGenericModal/positiveButton", "wait UIHomeView");
        game.Drive("click UIHomeView/gift", "gone UIHomeView");
    }

    /// <summary>His clicks lie where the error then offers the title; Escape would choose that too.</summary>
    [Theory]
    [InlineData("tap 704 744", "pause 1.6"), InlineData("tap 704 744", "pause 0.6")]
    [InlineData("key Escape", "pause 1.6"), InlineData("key Escape", "pause 0.6")]
    public void Who_goes_on_while_the_game_waits_answers_no_error_that_he_has_not_seen(string impatience, string then)
    {
        using var game = TestGame.AtHome();
        game.JumpTo(UIIndex.Lottery);
        game.Server!.Condition = ServerCondition.Stopped;
        game.Drive("click UIFrontView/backButton");
        for (var i = 0; i < 4; i++) game.Drive(impatience, "pause 0.6");
        game.Drive("see UIGenericModal/positiveButton");
        for (var i = 0; i < 3 && game.World.Scenes.All<UIGenericModal>().Any(); i++) game.Drive(then, impatience);
        game.Drive("wait UITitleView 30");
    }

    [Fact]
    public void Who_clicks_on_beside_an_error_does_not_answer_it()
    {
        using var game = TestGame.AtHome();
        game.JumpTo(UIIndex.Lottery);
        game.Server!.Condition = ServerCondition.Stopped;
        game.Drive("click UIFrontView/backButton");
        for (var i = 0; i < 12; i++) game.Drive("tap 1672 996", "pause 0.6");
        game.Drive("see UIGenericModal/positiveButton", "pause 1.6", "tap 1672 996", "wait UITitleView 30");
    }

    [Fact]
    public void The_first_sight_of_a_day_plays_out_and_its_news_wait_for_the_next()
    {
        using var game = TestGame.AtHome();
        var info = game.Get<UserInfo>();
        (info.LastAnnouncedAt, info.currentUIInfo.IsDairyFirstLogin) = (0, true);

        // Nor does whoever clicks on while he flies there leave it before he has seen it.
        game.JumpTo(UIIndex.Home);
        while (game.World.Scenes.All<UIHomeView>().Single().canvasGroup.Alpha < 1) game.Drive("tap 907 960", "pause 0.5");
        game.Drive("tap 907 960", "pause 0.5", "tap 907 960", "pause 2", "gone UIWebViewModal 0");
        Assert.Equal("HomeScreen", game.Place);
        game.Drive("click UIHomeView/gift", "gone UIHomeView");

        game.JumpTo(UIIndex.Home);
        game.Drive("wait UIWebViewModal", "key Escape", "gone UIWebViewModal");
        game.Drive("tap 1716 880", "gone UIHomeView 1");
    }

    [Fact]
    public void A_notice_that_the_server_wants_seen_at_home_opens_once()
    {
        using var game = TestGame.AtHome();
        game.Await(game.Get<ForceDisplayAnnouncementRepository>().UpdateDataAsync(
            [Notice(1, ForceDisplayType.ShopTop), Notice(2, ForceDisplayType.Home)]));

        game.JumpTo(UIIndex.Home);
        game.Drive("wait UIWebViewModal");
        var url = game.World.Scenes.All<UIWebViewModal>().Single().entity.url;
        Assert.Equal(AnnouncementService.GetNoticeUrlByAnnouncementId(2), url);
        game.Drive("key Escape", "gone UIWebViewModal");

        game.JumpTo(UIIndex.Home);
        Assert.Empty(game.World.Scenes.All<UIWebViewModal>());

    }

    [Theory]
    [InlineData(UIIndex.Home, ForceDisplayType.Home)]
    [InlineData(UIIndex.ShopTop, ForceDisplayType.ShopTop)]
    [InlineData(UIIndex.Lottery, ForceDisplayType.LotteryTop)]
    public void Nothing_opens_over_a_notice_that_comes_as_the_player_taps(UIIndex place, ForceDisplayType type)
    {
        using var game = TestGame.AtHome();
        game.Await(game.Get<ForceDisplayAnnouncementRepository>().UpdateDataAsync([Notice(1, type)]));
        var (player, before) = (new Player(game), game.World.Scenes.All<OutGameRootState>().Single());
        game.World.Messages.Publish(new OutGameTransition(place));
        Assert.True(game.World.StepUntil(
            () => before.IsDestroyed && !game.Root.uiFader.canvasGroup.BlocksTouches, 1200));

        player.Tap(new ObjectStage(game.World).Find("UIFrontView/menuButton")!);

        game.Drive("wait UIWebViewModal", "pause 1");
        Assert.DoesNotContain("UIGlobalMenuModal", player.Views);
    }

    [Fact]
    public void A_locked_entry_says_what_opens_it_and_loses_its_lock_when_that_is_earned()
    {
        using var game = TestGame.AtHome();
        var tutorials = game.Get<TutorialRepository>();
        var shared = game.Await(game.Get<CompositeRepositoryLoader<UserGets>>().GetOrLoadAsync())!;
        long[] unread = [(long)DoneTutorialMissionStart, (long)DoneTutorialMissionUnlocked];
        shared.tutorials = [.. shared.tutorials!.Where(step => !unread.Contains(step.masterTutorialId))];
        tutorials.Reset();

        game.JumpTo(UIIndex.Home);
        Assert.Equal((TutorialState.LOCK, 1), (View(game).mission.tutorialState, View(game).packItems!.Length));
        game.Drive(["click UIHomeView/mission", "contains UIGenericModal/message \"to open Errands\"", .. Close]);

        game.Await(tutorials.ReadAsync(DoneTutorialMissionStart));
        game.JumpTo(UIIndex.Home);
        game.Drive("click UIHomeView/mission", "gone UIHomeView");

        Assert.Equal("Mission", game.Place);
        Assert.True(tutorials.IsRead(DoneTutorialMissionUnlocked));
    }

    [Fact]
    public void Badges_count_the_presents_and_tell_of_new_chapters()
    {
        using var game = TestGame.AtHome();
        var episode = game.Get<QuestChapterRepository>().GetQuestEpisodesSync()
            .First(episode => episode is { EpisodeType: QuestEpisodeType.Main, IsUnlocked: true });
        Assert.Equal(2, View(game).gift.badge.badgeValue);
        Assert.Equal(XIUIBadge.BadgeType.NONE, View(game).quest.badge.badgeType);

        game.Get<UserInfo>().currentQuestInfo.SetConfirmedQuestEpisode(episode.MasterQuestEpisodeId, 99);
        game.JumpTo(UIIndex.Home);

        Assert.Equal(XIUIBadge.BadgeType.EXCLAMATION_MARK, View(game).quest.badge.badgeType);
    }

    private static void ClickOn(TestGame game, string name)
    {
        var chest = Fadv.FadvHolder.Instance!.FindPerson(name)!.Transform.Position + Vector3.UnitY;
        var at = game.World.Cameras.Main!.WorldToScreen(chest);
        game.Drive(FormattableString.Invariant($"tap {at.X} {1080 - at.Y}"));
    }

    private static UIHomeView.Entity View(TestGame game) => game.World.Scenes.All<UIHomeView>().Single().entity;

    private static ApiSchema.Struct.ForceDisplayAnnouncement Notice(long id, ForceDisplayType place) => new()
    {
        announcementId = id, forceDisplayType = (long)place, forceDisplayClosedAt = long.MaxValue,
        forceDisplayTimesType = (long)ForceDisplayTimesType.Once,
    };
}
