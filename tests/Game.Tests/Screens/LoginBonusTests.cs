using static VkoUI.XIUILoginBonusRewardCell.AcquiredState;

namespace Tarnel.Tests.Screens;

public sealed class LoginBonusTests
{
    private const string Campaign = "UISpecialLoginBonusView", Daily = "UILoginBonusView";
    private const string Gift = "UILoginBonusReceiveModal", Notice = "UIHomeLoginNoticeModal";
    private const string Movie = "UILoginAnnouncementView";
    private const string TapTitle = "click UITitleView/touchArea", TapBesideTheCard = "tap 100 1000";

    private static readonly string[] HomeAgain = ["wait UIHomeView", "pause 1", "set Jump Home"];
    private static readonly string[] SkipBoth = [.. Skip(Campaign), .. Skip(Daily)];

    [Fact]
    public void The_first_day_brings_two_cards_once_one_after_the_other_and_no_announcement()
    {
        using var log = Log.Capture();
        using var game = Arrive();

        game.Drive([.. Stamp(Campaign), $"expect {Gift}/count ×150", $"click {Gift}/okButton", $"gone {Campaign}"]);
        game.Drive([.. Stamp(Daily), $"expect {Gift}/count ×2,000", $"contains {Daily}/noteInfoText 4:00"]);
        game.Drive($"click {Gift}/okButton", $"gone {Daily}");
        AssertAtHome(game);
        var gems = Gems(game);

        ComeBack(game, days: 0);
        AssertAtHome(game);

        // Another device knows nothing of today's visit, but the server does.
        game.Get<ReadStateService>().Reset();
        ComeBack(game, days: 0);
        AssertAtHome(game);
        Assert.Equal(gems, Gems(game));
        Assert.DoesNotContain(log.Lines, line => line.Level == LogLevel.Error);
    }

    /// <summary>By a link of its own state, and by the end of a graph that it opened.</summary>
    [Theory]
    [InlineData("gift")]
    [InlineData("character")]
    public void Who_only_closes_a_screen_is_shown_the_film_and_the_next_time_the_picture(string screen)
    {
        using var game = Arrive();
        game.Drive(SkipBoth);
        string[] back = [$"click UIHomeView/{screen}", "gone UIHomeView", "pause 1", "key Escape"];
        string[] film = [$"wait {Movie}", "pause 7", "key Escape", $"gone {Movie}"];

        ComeBack(game, days: 2);
        game.Drive([.. SkipBoth, "wait UIHomeView", "pause 1", .. back, .. film]);
        AssertAtHome(game);
        game.Drive([.. back, $"wait {Notice}"]);
    }

    [Fact]
    public void The_next_day_gets_the_next_stamp_with_its_sound()
    {
        using var game = Arrive("ja");
        game.Drive(SkipBoth);

        ComeBack(game, days: 1);
        game.Drive([.. Skip(Campaign), .. Prompted(Daily), $"expect {Daily}/day1/dayCount 2日目"]);
        var days = game.World.Scenes.All<UILoginBonusView>().Single().loginRewards.list;
        Assert.Equal(
            [GET_OLD, GET_NEW, NO_GET, NO_GET, NO_GET, NO_GET, NO_GET], days.Select(day => day.reward.acquiredState));

        game.Drive(TapBesideTheCard, "pause 0.3");
        Assert.Equal([nameof(MainGroup.SYSTEM_SE), nameof(MainGroup.Voice)], [NextSound(game), NextSound(game)]);
        game.Drive($"wait {Gift}", $"expect {Gift}/count ×5");
    }

    [Theory]
    [InlineData("positiveButton")]
    [InlineData("negativeButton")]
    public void A_request_that_fails_loses_no_day(string answer)
    {
        using var game = Arrive();
        Assert.True(game.World.StepUntil(() => Runs<LoginBonusState>(game), 3600));
        game.Server!.Condition = ServerCondition.Stopped;

        game.Drive("wait UIGenericModal 10");
        Assert.Equal(0, game.Get<ReadStateService>().GetLastReceivedAt());
        game.Server.Condition = ServerCondition.Open;
        game.Drive($"click UIGenericModal/{answer}");
        if (answer == "negativeButton")
        {
            game.ReachTitle();
            game.Drive(TapTitle);
        }

        game.Drive([.. Stamp(Campaign), $"expect {Gift}/count ×150"]);
    }

    [Fact]
    public void Taps_upon_taps_stamp_once_and_skip_no_card()
    {
        using var game = Arrive();

        game.Drive([.. Prompted(Campaign), .. Enumerable.Repeat(TapBesideTheCard, 8)]);
        game.Drive($"click {Campaign}/cell3/button", $"wait {Gift}", "gone UIItemDetailsModal");
        Assert.Single(game.World.Scenes.All<UILoginBonusReceiveModal>());
        game.Drive([.. Enumerable.Repeat("tap 960 808", 3), $"gone {Campaign}", .. Prompted(Daily), "pause 2"]);

        Assert.False(game.World.Scenes.All<UILoginBonusView>().Single().IsAnimationRunning);
    }

    [Fact]
    public void Escape_closes_what_is_on_top_and_then_the_card_also_while_it_is_stamped()
    {
        using var game = Arrive();

        game.Drive([.. Prompted(Campaign), $"click {Campaign}/cell0/button", "wait UIItemDetailsModal"]);
        game.Drive($"expect UIItemDetailsModal/amount {Gems(game)}", "key Escape", "gone UIItemDetailsModal");
        game.Drive([.. Stamp(Campaign), "key Escape", $"gone {Campaign}"]);
        game.Drive([.. Prompted(Daily), "pause 0.5", TapBesideTheCard, "pause 0.3", "key Escape", $"gone {Daily}"]);

        AssertAtHome(game);
    }

    [Fact]
    public void A_tap_beside_the_gift_leaves_the_card_to_look_at_and_the_next_leads_on()
    {
        using var game = Arrive();

        game.Drive([.. Stamp(Campaign), TapBesideTheCard, $"gone {Gift}", "pause 1", $"shown {Campaign}"]);

        game.Drive(TapBesideTheCard, $"gone {Campaign}", $"wait {Daily}");
    }

    /// <summary>The village has its lanterns where he clicks on, or the bingo.</summary>
    [Theory, InlineData("tap 907 960"), InlineData("tap 410 240")]
    public void Who_clicks_on_through_his_gift_stays_in_the_village_until_he_has_seen_it(string click)
    {
        using var game = Arrive();

        game.Drive(Skip(Campaign));
        game.Drive([.. Prompted(Daily), click, $"wait {Gift}", click, $"gone {Gift}", "pause 1", click]);
        game.Drive($"gone {Daily}", "wait UIHomeView");
        for (var i = 0; i < 3; i++) game.Drive(click, "pause 1");
        AssertAtHome(game);

        game.Drive(click, "gone UIHomeView");
    }

    [Fact]
    public void Who_leaves_for_the_title_in_the_middle_of_the_stamp_sees_the_other_card_once_when_he_is_back()
    {
        using var log = Log.Capture();
        using var game = Arrive();
        game.Drive([.. Prompted(Campaign), TapBesideTheCard, "pause 0.4"]);

        ComeBack(game, days: 0);
        game.Drive([.. Skip(Daily), "wait UIHomeView", "pause 1"]);
        ComeBack(game, days: 0);

        AssertAtHome(game);
        Assert.DoesNotContain(log.Lines, line => line.Level == LogLevel.Error);
    }

    [Theory]
    [InlineData("pause 7")]
    [InlineData("key Escape", "pause 0.6", "key Escape", "pause 0.6")]
    public void Announcements_come_once_the_movie_before_home_and_the_picture_over_it(params string[] watching)
    {
        using var game = Arrive();
        game.Drive(SkipBoth);

        ComeBack(game, days: 2);
        game.Drive([.. SkipBoth, .. HomeAgain, $"wait {Movie}", "pause 0.5", .. watching]);
        Assert.Equal("BGM_SYSTEM04", SoundManager.Instance.CurrentCueName());
        game.Drive($"expect {Movie}/title \"The Memory Drawer\"", "key Escape", $"gone {Movie}");
        AssertAtHome(game);
        game.Drive([.. HomeAgain, $"wait {Notice}", $"expect {Notice}/words/title \"The Lantern Pond\"", "pause 0.5"]);
        game.Drive("key Escape", $"gone {Notice}", "pause 2", "gone UIWebViewModal 0");

        // The page of news has its own visit.
        game.JumpTo(UIIndex.Home);
        game.Drive("wait UIWebViewModal", "key Escape", "gone UIWebViewModal");

        ComeBack(game, days: 0);
        AssertAtHome(game);
    }

    [Fact]
    public void The_second_day_brings_only_the_picture_which_leads_to_its_place()
    {
        using var game = Arrive();
        game.Drive(SkipBoth);

        ComeBack(game, days: 1);
        game.Drive([.. SkipBoth, .. HomeAgain, $"wait {Notice} 10", "tap 960 540", "tap 960 540", $"gone {Notice}"]);

        game.Drive("gone UIHomeView", "pause 1", "gone UIWebViewModal");
        Assert.Equal("Lottery", game.World.Scenes.All<HomeRootState>().Single().Graph.Current?.Name);
    }

    [Fact]
    public void What_a_full_bag_has_no_room_for_keeps_nobody_from_his_card_and_waits_with_the_presents()
    {
        const long Diary = 1030002;
        using var game = Arrive();
        game.Drive(SkipBoth);
        game.Await(game.Get<DebugService>().RegisterItemAsync(Diary, 9999));

        ComeBack(game, days: 1);
        game.Drive([.. SkipBoth, "wait UIGenericModal", "contains UIGenericModal/message \"present box: 10\""]);
        Assert.Equal(10, game.Get<UserGiftRepository>().GetsSync(gift => gift.ItemId == Diary).Sum(gift => gift.Count));
    }

    private static string[] Prompted(string card) => [$"see {card}/fullScreenButton"];
    private static string[] Stamp(string card) => [.. Prompted(card), TapBesideTheCard, $"wait {Gift}"];
    private static string[] Skip(string card) => [.. Prompted(card), $"click {card}/skipButton", $"gone {card}"];

    private static TestGame Arrive(string language = "en")
    {
        var game = TestGame.AtTitle(language);
        game.Drive(TapTitle);
        return game;
    }

    private static void ComeBack(TestGame game, int days)
    {
        game.World.Messages.Publish(new OutGameTransition(UIIndex.Title));
        game.ReachTitle();
        game.Server!.MoveClock(TimeSpan.FromDays(days));
        game.Drive("pause 0.5", TapTitle);
    }

    private static void AssertAtHome(TestGame game)
    {
        game.Drive("wait UIHomeView", "pause 4");
        Assert.DoesNotContain(
            game.World.Scenes.All<UIClassBase>(),
            view => view is UILoginBonusViewBase or UILoginBonusReceiveModal or UILoginAnnouncementView
                or UIHomeLoginNoticeModal);
    }

    private static bool Runs<TState>(TestGame game) where TState : Component =>
        game.World.Scenes.All<TState>().Any(state => state.IsRunning);

    /// <summary>The category of the next sound that begins.</summary>
    private static string NextSound(TestGame game)
    {
        var begun = game.World.Sound.Voices.Except([.. game.World.Sound.Voices]);
        Assert.True(game.World.StepUntil(begun.Any, 120));
        return begun.First().Category.Name;
    }

    private static long Gems(TestGame game) => game.Get<PointRepository>().GetGemSync()!.CurrentQuantity;
}
