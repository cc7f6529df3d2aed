/*
 * Plays the game from its start through language, region, terms and title to the OutGame screen,
 * and checks how the title copes with a lost key, a failing server, a slow platform and repeated
 * taps. Each test builds its own TestGame, plays it with step strings given to Drive, and then
 * reads repositories, preferences, request headers or the log. TestGame starts at various points:
 * a bare one still needs Start, while AtTitle and PastTitle give a game that is already further
 * on. The current language, region and request headers are static members, so they do not belong
 * to one game. The step lists Tap, Yes and No are shared by the tests and spread into longer
 * lists.
 */
using Tarnel.Master;
using Tarnel.StandIns;

namespace Tarnel.Tests.Screens;

public sealed class BootTests
{
    private const string Tap = "click UITitleView/touchArea";
    /// <summary>
    /// The trailing "gone" keeps the next step from meeting the modal that is still closing. Where
    /// a second UIGenericModal follows the first, Yes[0] is used alone, since waiting for it to be
    /// gone could then fail.
    /// </summary>
    private static readonly string[] Yes = ["click UIGenericModal/positiveButton", "gone UIGenericModal"];
    private static readonly string[] No = ["click UIGenericModal/negativeButton", "gone UIGenericModal"];

    /// <summary>
    /// Every choice is first refused and then accepted, to show that a refusal stores nothing and
    /// leads back to the same choice.
    /// </summary>
    [Fact]
    public void A_new_player_chooses_language_and_region_and_gets_in_only_with_the_terms()
    {
        using var log = Log.Capture();
        using var game = new TestGame(withServer: true);
        var startup = game.Get<UserStartupStatusRepository>();
        game.Start();

        // Escape must not close the language modal, for englishButton is clicked straight after
        // it. Answering No leaves the stored language null, so the modal is expected again.
        game.Drive(["wait UILanguageSelectionModal", "key Escape", "click englishButton", .. No]);
        Assert.Null(startup.GetSelectedLanguage());
        // The question is already worded in Japanese before it is answered, so its text follows
        // the button pressed and not a stored language.
        game.Drive("expect UILanguageSelectionModal/title Language", "click japaneseButton",
            "expect UIGenericModal/message 日本語で遊びますか？", "expect UIGenericModal/positiveButton はい");
        game.Drive([.. Yes, "wait UIRegionSelectModal", "key Escape"]);
        // Where he has said yes to the language lies a region, and then the yes to that.
        for (var i = 0; i < 6; i++) game.Drive("tap 1216 744", "pause 1");
        // The Europe choice is refused and the Americas one accepted, so the region code must end
        // as "US". Had the refused choice been kept, the assertion on the pair would show it.
        game.Drive(["contains americasButton/about 日付", "click euButton", .. No, "click americasButton", .. Yes]);
        game.Drive("wait UISplashView", "key Escape", "wait UITitleNoticeView", "key Escape", "wait UITitleView");
        Assert.Equal(("ja", "US"), (TPLanguage.CurrentLanguage.Code, TPRegion.CurrentRegion.Code));

        game.Drive(Tap, "wait UIAgreementModal", "click privacyPolicyButton", "wait UIWebViewModal", "see sheet/title");
        Assert.EndsWith("ja/privacy.html", game.World.Scenes.All<UIWebView>().Single().Url);
        // Escape closes the web view first. The second Escape ends in a UIGenericModal that is
        // answered No, and the terms stay unagreed, so the next tap has to bring UIAgreementModal
        // again.
        game.Drive(["key Escape", "gone UIWebViewModal", "pause 0.6", "key Escape", .. No]);
        Assert.False(startup.IsAgreedTermsOfService());

        game.Drive(Tap, "wait UIAgreementModal", "click agreeButton");
        game.WaitForScreen("OutGame");
        Assert.Equal(AdvertisingIdPlugin.NoId, ApiTransportRequest.BaseRequestHeaders["x-ad-id"]);
        Assert.DoesNotContain(log.Lines, line => line.Level == LogLevel.Error);
    }

    [Fact]
    public void Whoever_has_lost_his_settings_finds_his_player_without_choosing_the_region()
    {
        using var folder = new TemporaryFolder();
        // The block disposes of the first game before its files are deleted and before a second
        // game opens the same folder.
        using (var first = new TestGame(withServer: true, directory: folder.Path))
        {
            TPRegion.CurrentRegion = TPRegion.NorthAndSouthAmerica;
            first.SignIn();
        }
        // The pattern also matches names that go on after ".json". The rest of the folder stays,
        // and from that the player has to be found again.
        foreach (var file in Directory.GetFiles(folder.Path, "preferences.json*")) File.Delete(file);

        using var game = new TestGame(withServer: true, directory: folder.Path);
        game.Start();
        // UISplashView is awaited right after the language is confirmed. A region modal in between
        // would hold up the steps, and "US" must come back although nobody chose it in this game.
        game.Drive(["wait UILanguageSelectionModal", "click englishButton", .. Yes, "wait UISplashView"]);
        Assert.Equal("US", TPRegion.CurrentRegion.Code);
    }

    [Fact]
    public void A_device_that_has_lost_its_key_says_so_at_every_tap_and_can_be_freed()
    {
        using var game = TestGame.PastTitle();
        var lost = game.Preferences.GetString(SignatureProvider.XuidKey);
        // The authorization is reset while the stored xuid remains, so the device still names a
        // player but can no longer sign in as him.
        PelkKestLib.Payment.resetAuthorization();
        game.World.Messages.Publish(new OutGameTransition(UIIndex.Title));
        game.ReachTitle();
        // Two rounds show that the message is not given just once: after No the title is reached
        // again, its web view is closed, and the next tap fails in the same way.
        for (var tap = 0; tap < 2; tap++)
        {
            game.Drive([Tap, "wait UIGenericModal 20", "contains UIGenericModal/message \"lost the key\"", .. No]);
            game.ReachTitle();
            game.Drive("wait UIWebViewModal", "pause 0.6", "key Escape", "gone UIWebViewModal");
        }

        // Deletion asks twice, hence two clicks on positiveButton with a pause between them, and
        // then reports in a third modal. After it a new sign-in must yield a different xuid from
        // the lost one.
        game.Drive("click UITitleView/supportButton", "wait UISupportMenuModal", "click removeUserDataButton",
            "wait UIGenericModal", "click UIGenericModal/positiveButton", "pause 1",
            "click UIGenericModal/positiveButton", "pause 1", "wait UIGenericModal 30",
            "contains UIGenericModal/message \"has been deleted\"", "click UIGenericModal/negativeButton");
        game.ReachTitle();
        game.SignIn();
        Assert.NotEqual(lost, game.Preferences.GetString(SignatureProvider.XuidKey));
    }

    /// <summary>
    /// In each row one code is unknown and the other valid. With "xx" the language is asked for
    /// first; with "en" and "Moon" the language is accepted and the region modal comes up.
    /// </summary>
    [Theory]
    [InlineData("xx", "EU", "UILanguageSelectionModal")]
    [InlineData("en", "Moon", "UIRegionSelectModal")]
    public void A_stored_code_that_names_nothing_is_asked_for_again(string language, string region, string view)
    {
        using var game = new TestGame();
        game.Get<UserStartupStatusRepository>().SetSelectedLanguage(language);
        game.Get<UserStartupStatusRepository>().SetSelectedRegion(region);

        game.Start();

        game.Drive($"wait {view}");
    }

    /// <summary>
    /// The number is how many world steps run between the tap and the failure, so that the server
    /// fails at different stages of the sign-in. With 0 it has failed before the first step.
    /// </summary>
    [Theory]
    [InlineData(ServerCondition.Stopped, 0)]
    [InlineData(ServerCondition.Stopped, 3)]
    [InlineData(ServerCondition.Stopped, 6)]
    [InlineData(ServerCondition.Stopped, 9)]
    [InlineData(ServerCondition.Stopped, 30)]
    [InlineData(ServerCondition.Maintenance, 0)]
    [InlineData(ServerCondition.Maintenance, 30)]
    [InlineData(ServerCondition.Outdated, 0)]
    public void A_server_that_fails_after_the_tap_leads_to_a_working_title(ServerCondition condition, int frames)
    {
        using var game = TestGame.AtTitle();
        // The tap handler is called directly, so no steps are spent on a click and the frame count
        // begins exactly here.
        game.World.Scenes.All<TitleState>().Single().OnTapStartWithAgreement();
        for (var i = 0; i < frames; i++) game.World.Step();
        game.Server!.Condition = condition;

        game.Drive("wait UIGenericModal 10", "click UIGenericModal/negativeButton");
        game.Server.Condition = ServerCondition.Open;
        // An outdated client is also shown a web view after the modal, and it has to be closed
        // before the title can be reached.
        if (condition == ServerCondition.Outdated)
            game.Drive("wait UIWebViewModal", "key Escape", "gone UIWebViewModal");
        game.ReachTitle();
        game.Drive("gone UIGenericModal", Tap);

        game.WaitForScreen("OutGame");
    }

    [Fact]
    public void While_the_platform_is_asked_the_title_says_so_and_nothing_else_can_be_pressed()
    {
        const string sign = "see UIFade/connecting/sign", gone = "gone UIFade/connecting";
        using var game = TestGame.AtTitle();
        var faults = game.Get<PhoneFaults>();
        faults[PhoneService.Authorization] = ServiceMode.Late;
        game.Drive(Tap, sign);
        game.WaitForScreen("OutGame");
        game.ReturnToTheTitle();

        // The first yes leads to a second question in a modal of the same name, so Yes[0] is
        // clicked without waiting for it to go. The full Yes then closes the second one.
        string[] delete = ["click supportButton", "click removeUserDataButton", Yes[0], "pause 1", .. Yes];
        // The tap in the middle of the screen falls while the connecting sign is up. The support
        // menu must still be shown afterwards, so the sign swallows the tap.
        game.Drive([.. delete, sign, "tap 960 540", "shown UISupportMenuModal"]);
        // The authorization fails while it is being waited for. The player's data must be reported
        // as deleted all the same, and the sign must be gone by then.
        faults[PhoneService.Authorization] = ServiceMode.Fails;
        game.Drive("wait UIGenericModal 60", "pause 0.2", gone, "contains UIGenericModal/message deleted");

        // It is asked twice, and the second wait follows the first at once.
        faults[PhoneService.Authorization] = ServiceMode.Late;
        game.Drive("key Escape");
        game.ReachTitle();
        // The pause runs one second beyond a single late answer, so a sign that is still visible
        // belongs to the second wait.
        game.Drive([.. delete, $"pause {PhoneFaults.LateSeconds + 1}", sign]);
        // Escape during the wait must do nothing: no modal comes up and the menu stays open until
        // the deletion is reported.
        game.Drive("key Escape", "pause 0.5", "gone UIGenericModal", "shown UISupportMenuModal");
        game.Drive("wait UIGenericModal 60", "contains UIGenericModal/message deleted");
    }

    /// <summary>
    /// Answering negativeButton to the age question skips consent and gives "0". After
    /// positiveButton consent is asked for, and the header is "1" for yes and "0" for no.
    /// </summary>
    [Theory]
    [InlineData("negativeButton", null, "0")]
    [InlineData("positiveButton", "noButton", "0")]
    [InlineData("positiveButton", "yesButton", "1")]
    public void Where_a_device_allows_tracking_it_takes_age_and_consent(string age, string? consent, string tracked)
    {
        using var game = TestGame.AtTitle();
        game.Get<PhoneFaults>().AllowsTracking = true;
        game.Get<UserStartupStatusRepository>().SetAgreedTermsOfService(false);

        game.Drive(Tap, "click agreeButton", $"click UIGenericModal/{age}");
        if (consent is not null)
            game.Drive("click confirmButton", "wait UIWebViewModal", "key Escape", $"click {consent}");

        game.WaitForScreen("OutGame");
        Assert.Equal(tracked, ApiTransportRequest.BaseRequestHeaders["x-is-tracking-enabled"]);
    }

    [Theory]
    [InlineData(true, "positiveButton")]
    [InlineData(true, "negativeButton")]
    [InlineData(false, "negativeButton")]
    public void A_changed_device_and_a_lost_authorisation_are_asked_about(bool isAnotherDevice, string answer)
    {
        using var game = TestGame.AtTitle();
        game.SignIn();
        var (faults, player) = (game.Get<PhoneFaults>(), game.Preferences.GetString("xuid"));
        faults.IsAnotherDevice = isAnotherDevice;
        // Just one fault is active in each row: either the device counts as another one and the
        // user id works, or the device is the same and the user id is refused.
        faults[PhoneService.UserId] = isAnotherDevice ? ServiceMode.Works : ServiceMode.Refuses;

        game.Drive(Tap, "wait UIGenericModal 60", $"click UIGenericModal/{answer}");
        game.ReachTitle();
        (faults.IsAnotherDevice, faults[PhoneService.UserId]) = (answer == "positiveButton", ServiceMode.Works);
        game.Drive(Tap);

        game.WaitForScreen("OutGame");
        Assert.Equal(player, game.Preferences.GetString("xuid"));
    }

    [Fact]
    public void Taps_upon_taps_begin_one_sign_in()
    {
        using var game = TestGame.AtTitle();
        // Capturing begins at the title, so the lines logged on the way there do not count. The
        // marker must then appear once for twelve taps.
        using var log = Log.Capture();

        game.Drive([.. Enumerable.Repeat("tap 960 700", 12)]);

        game.WaitForScreen("OutGame");
        Assert.Single(log.Lines, line => line.Text.Contains("[TarnelPrologue] Region"));
    }

    [Fact]
    public void Escape_at_the_title_asks_before_it_quits()
    {
        using var game = TestGame.AtTitle();

        // Escape goes to whatever is on top. It closes the support menu, then brings up the
        // question, then dismisses the question without quitting, and the last one is answered
        // Yes.
        game.Drive("click supportButton", "wait UISupportMenuModal", "key Escape", "gone UISupportMenuModal");
        game.Drive("pause 0.6", "key Escape", "wait UIGenericModal", "pause 0.6", "key Escape");
        Assert.False(game.World.App.WantsToQuit);
        game.Drive(["gone UIGenericModal", "pause 0.6", "key Escape", .. Yes]);

        Assert.True(game.World.App.WantsToQuit);
    }

    [Fact]
    public void Left_alone_the_title_shows_its_movie_and_comes_back_also_from_under_the_question()
    {
        using var game = TestGame.AtTitle(
            prepare: it => it.Get<UserStartupStatusRepository>().SetForcedTutorial(false));
        var title = game.World.Scenes.All<UITitleView>().Single();

        game.Drive("click supportButton", "wait UISupportMenuModal");
        // StepUntil gives false when the condition is not met within the 3600 steps. An open
        // support menu must hold the movie back that long, while the same span is enough once it
        // is closed.
        Assert.False(game.World.StepUntil(() => title.IsMoviePlaying, 3600));
        game.Drive("key Escape", "gone UISupportMenuModal");
        Assert.True(game.World.StepUntil(() => title.IsMoviePlaying, 3600));
        game.Drive(["click movieTouchScreen", "click movieSkipButton", .. Yes]);
        Assert.False(title.IsMoviePlaying);
        Assert.Equal("BGM_TITLE01", SoundManager.Instance.CurrentCueName());

        // The skip question is left unanswered on purpose, so that the movie runs to its end
        // beneath it. The question must then vanish with it and leave the title ready for a tap.
        game.Drive("click movieButton", "click movieTouchScreen", "click movieSkipButton", "wait UIGenericModal");
        Assert.True(game.World.StepUntil(() => !title.IsMoviePlaying, 3600));
        game.Drive("gone UIGenericModal", "pause 1", Tap);
        game.WaitForScreen("OutGame");
    }

    [Fact]
    public void A_jump_to_the_title_takes_down_the_loading_view_and_leaves_nothing_behind()
    {
        using var game = TestGame.AtTitle();
        var counts = new List<int>();
        for (var round = 0; round < 4; round++)
        {
            game.Drive(Tap);
            game.WaitForScreen("OutGame");
            game.Root.ShowLoadingRandomTips();
            game.Drive("wait UILoadingLong", "see UILoadingLong/tip");

            game.World.Messages.Publish(new OutGameTransition(UIIndex.Title));
            // Both transitions are published with no step between them, so the second arrives
            // before the first has been played out. The title must still be reached, with the
            // loading view closed.
            game.World.Messages.Publish(new OutGameTransition(UIIndex.Init));
            game.ReachTitle();
            Assert.False(game.Root.IsShowingLoading());
            counts.Add(game.World.Scenes.All<Component>().Count());
        }
        // The first round is left out because it may create things that are then kept. From the
        // second round (counts[1]) to the fourth (counts[^1]) the number of components must not
        // change.
        Assert.Equal(counts[1], counts[^1]);
    }

    [Fact]
    public void The_loading_view_shows_without_tips_and_stays_away_when_it_was_closed_before_it_came()
    {
        using var game = TestGame.AtTitle();
        var (tips, calls) = (game.Get<TipsRepository>(), 0);

        game.Root.ShowLoadingRandomTips(() => calls++);
        // Closing follows at once, before the view has appeared, and it must not turn up later.
        game.Root.CloseLoading();
        game.Drive("pause 1", "gone UILoadingLong");
        Assert.False(game.Root.IsShowingLoading());

        game.Await(tips.RemoveModelAsync([.. tips.Models.Values]));
        game.Root.ShowLoadingRandomTips(() => calls++);
        game.Drive("wait UILoadingLong", "gone UILoadingLong/tip", "pause 0.1");
        // Two calls in all: the callback of the view that was closed early has to run as well as
        // that of the one shown without tips.
        Assert.Equal((true, 2), (game.Root.IsShownLoading(), calls));
    }

    /// <summary>
    /// With the server open the change is sent at once and nothing is left unsent. With it stopped
    /// the change is remembered as unsent, and the next sign-in must deliver it.
    /// </summary>
    [Theory]
    [InlineData(ServerCondition.Open)]
    [InlineData(ServerCondition.Stopped)]
    public void A_changed_language_reaches_the_server_at_the_latest_with_the_next_sign_in(ServerCondition condition)
    {
        using var game = TestGame.PastTitle();
        var startup = game.Get<UserStartupStatusRepository>();
        game.World.Messages.Publish(new OutGameTransition(UIIndex.Title));
        game.ReachTitle();
        game.SignIn();
        game.Await(game.Get<UserService>().Get());
        // The language graph is loaded and opened on the title's state directly, which brings up
        // the selection for a player who has already chosen once.
        var graph = game.Await(game.Get<Engine.Graphs.GraphLibrary>().LoadAsync("LanguageSelectionModal"));
        game.World.Scenes.All<TitleState>().Single().Open(graph);
        game.Server!.Condition = condition;

        game.Drive("wait UILanguageSelectionModal", "click japaneseButton", "click UIGenericModal/positiveButton");
        game.Drive("pause 1", "click UIGenericModal/negativeButton");
        game.ReachTitle();
        Assert.Equal(condition != ServerCondition.Open, startup.HasUnsentLanguageChangeLog());

        game.Server.Condition = ServerCondition.Open;
        game.Drive("gone UIGenericModal", Tap);
        game.WaitForScreen("OutGame");
        Assert.False(startup.HasUnsentLanguageChangeLog());
    }

    [Fact]
    public void Every_page_that_the_game_opens_is_served_in_both_languages()
    {
        string[] Addresses(string language)
        {
            TPLanguage.CurrentLanguage = TPLanguage.GetLanguage(language)!;
            // GetValue(null) reads static properties, and empty addresses are skipped. The
            // collection is filled before returning, so each address is read under the language
            // set just above, not under the one set by a later call.
            return [.. typeof(AnnouncementService).GetProperties().Where(page => page.Name.EndsWith("Url"))
                .Select(page => (string)page.GetValue(null)!).Where(url => url != "")];
        }
        using var game = new TestGame(withServer: true);
        using var http = new HttpClient();

        // Task.Run keeps the request's continuations off the thread that blocks on Result. An
        // error status makes GetStringAsync throw, so a missing page fails the test even before
        // its text is looked at.
        foreach (var url in Addresses("en").Concat(Addresses("ja")).Concat(Addresses("fr")))
            Assert.Contains("<h1>", Task.Run(() => http.GetStringAsync(url)).Result);
    }
}
