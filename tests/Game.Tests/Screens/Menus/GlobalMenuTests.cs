/*
 * Drives the global menu of a game that starts at home and checks where its entries and banners
 * lead, what Escape closes, and how it behaves under quick taps, with the server stopped or with
 * features locked. xUnit builds a new instance per test case, so the TestGame in the field is
 * fresh for each and is disposed after it. Tests act through OpenMenu, Choose, Tile and Escape;
 * Choose and Tile look the entry up in the open menu, so OpenMenu has to come first. Results are
 * then read from the scenes, the repositories or the reported place.
 */
using Tarnel.Engine.Driving;
using Tarnel.Master;
using static VkoUI.GlobalMenuSubFuncCellSetting;
using static VkoUI.GlobalMenuSubFuncCellSetting.ButtonLabelType;

namespace Tarnel.Tests;

public sealed class GlobalMenuTests : IDisposable
{
    private readonly TestGame _game = TestGame.AtHome();

    /// <summary>
    /// The cast holds only while the test game registers a NotingBrowser for IBrowser; with another
    /// browser it throws.
    /// </summary>
    private List<Uri> Pages => ((NotingBrowser)_game.Get<IBrowser>()).Shown;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void EveryJumpLeadsToItsScreenAndTakesTheMenuAway()
    {
        (ButtonLabelType Entry, string Place)[] jumps =
        [
            (LOTTERY, "Lottery"), (MEMORY_GEM_COLLECTION, "MemoryGems"),
            (BLACK_SMITH, "Blacksmith"), (MISSION, "Mission"), (PRESENTBOX, "PresentBox"), (SHOP, "Shop"),
            (IDENTITY_LIST, "Identity"), (ITEM_COLLECTION, "ItemCollection"),
            (FRIEND, "Friend"), (USER_PROFILE, "Profile"),
        ];
        foreach (var (entry, place) in jumps)
        {
            _game.OpenMenu();
            _game.Choose(entry);
            // The place is read only after the menu has gone and the jump has had time to settle.
            _game.Drive("gone UIGlobalMenuModal", "pause 2");
            Assert.Equal(place, _game.Place);
        }

        // HOME stands apart from the loop because it is checked by waiting for home and then using
        // the menu there again, not by a place name.
        _game.OpenMenu();
        _game.Choose(HOME);
        _game.WaitForHome();
        _game.OpenMenu();
        _game.Drive("click questBanner", "wait UIQuestEpisodeView");
        Assert.Equal(QuestEpisodeType.Main, _game.Get<UserInfo>().currentQuestInfo.selectedEpisode?.EpisodeType);
    }

    [Fact]
    public void TheBannersLeadToTheirScreens()
    {
        (string Banner, string Place)[] jumps =
        [
            ("multiBanner", "MultiTop"), ("towerBanner", "Tower"), ("eventBanner", "Quest"),
            ("adBannerCells/viewport", "Lottery"),
        ];
        foreach (var (banner, place) in jumps)
        {
            _game.OpenMenu();
            _game.Drive($"click {banner}", "gone UIGlobalMenuModal", "pause 1");
            Assert.Equal(place, _game.Place);
        }
    }

    [Fact]
    public void EscapeClosesWhatLiesOnTopAndNothingElse()
    {
        (ButtonLabelType Entry, string View)[] modals =
        [
            (ANNOUNCE, "UIWebViewModal"), (HELP, "UIWebViewModal"), (CHAT_SETTING, "UIMultiChatSettingModal"),
            (DATA_TRANSFER, "UIDataTransferTopModal"), (BACK_TO_TITLE, "UIGenericModal"),
            (OPTION, "UIGlobalMenuOptionModal"),
            (LANGUAGE_SETTING, "UILanguageSelectionModal"),
        ];
        // The menu is opened once for the whole list. If Escape closed it along with a modal, the
        // next Choose would find no menu and Single would throw.
        _game.OpenMenu();
        foreach (var (entry, view) in modals)
        {
            _game.Choose(entry);
            _game.Escape(view);
        }

        // From here modals are stacked on the menu, and the Escapes take them off in reverse
        // order, one layer per press.
        _game.Choose(ETC);
        _game.Drive("click checkGemButton", "wait UIEtcHcBalanceConfirmModal", "expect totalBalanceNum \"300\"");
        _game.Escape("UIEtcHcBalanceConfirmModal");
        // No region on offer shows its button.
        _game.World.Scenes.All<UIEtcLicenseMenuModal>().Single().entity.buyLimitButton.onClick!();
        _game.Escape("UIEtcPurchaseLimitModal");
        _game.Escape("UIEtcLicenseMenuModal");
        _game.Escape("UIGlobalMenuModal");
        _game.OpenMenu();
    }

    [Fact]
    public void QuickTapsOpenOneThingAndJumpOnce()
    {
        var jumps = 0;
        // Counting starts before the menu opens, so the single jump expected at the end covers the
        // taps on the options as well.
        using var listening = _game.World.Messages.Subscribe<OutGameTransition>(_ => jumps++);
        _game.OpenMenu();

        // The three taps go out in one run with no wait between them. Only the first may act: the
        // second must not open the options twice, nor the third open another modal behind them.
        TapQuickly(OPTION, OPTION, ETC);
        _game.Drive("wait UIGlobalMenuOptionModal");
        Assert.Single(_game.World.Scenes.All<OptionModalState>());
        Assert.Empty(_game.World.Scenes.All<UIEtcLicenseMenuModalState>());
        _game.Escape("UIGlobalMenuOptionModal");

        TapQuickly(SHOP, FRIEND, SHOP);
        _game.Drive("wait UIShopTopView");
        Assert.Equal(1, jumps);
    }

    /// <summary>Below "Close" lies the entry for a transfer.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(10)]
    public void ADoubleClickThatClosesTheOptionsOpensNothing(int frames)
    {
        // The same spot is tapped twice, at once or 10 steps apart. The first tap closes the
        // options, so the second falls on the menu beneath while it may still be settling.
        _game.OpenMenu();
        _game.Choose(OPTION);
        _game.Drive("wait UIGlobalMenuOptionModal", "pause 0.5", "tap 960 892");
        for (var i = 0; i < frames; i++) _game.World.Step();
        _game.Drive("tap 960 892", "gone UIGlobalMenuOptionModal", "pause 1");
        Assert.Empty(_game.World.Scenes.All<UIDataTransferTopModal>());
    }

    [Fact]
    public void EveryPageThatItOpensIsServed()
    {
        _game.OpenMenu();
        List<string> pages = [];
        foreach (var tile in new[] { CONTACT, ZRNT_MEMBER_LINK, ANNOUNCE, HELP }) ReadPage(_game.Tile(tile));
        // Index 1 is ZRNT_MEMBER_LINK, the second tile read. Its address must end in a token of 32
        // lowercase hex digits.
        Assert.Matches("token=[0-9a-f]{32}$", pages[1]);
        _game.Choose(ETC);
        ReadPage("privacyPolicyButton");
        ReadPage("userLicenseButton");
        ReadPage("copyrightButton");

        // Four tiles and three buttons make seven pages, and no two may share an address. The list
        // of the outside browser stays empty because they open in the web view.
        Assert.Equal(7, pages.Distinct().Count());
        Assert.Empty(Pages);

        void ReadPage(string button)
        {
            _game.Drive($"click {button}", "wait UIWebViewModal", "see sheet/title");
            // The address has to be read before Escape, since Single throws once the view is gone.
            pages.Add(_game.World.Scenes.All<UIWebView>().Single().Url);
            _game.Escape("UIWebViewModal");
        }
    }

    [Fact]
    public void ItCountsThePresentsAlsoWhenItHasToAskForThem()
    {
        var gifts = _game.Get<UserGiftRepository>();
        // The count is taken before the reset, while the models are still held, and serves as the
        // expected badge.
        var waiting = gifts.Models.Count;
        gifts.Reset();
        _game.OpenMenu();

        // Without a waiting present the badge check would prove little.
        Assert.NotEqual(0, waiting);
        _game.Drive($"expect {_game.Tile(PRESENTBOX)}/badge \"{waiting}\"");
    }

    [Fact]
    public void WithoutTheServerThePlayerStillHasAWayOn()
    {
        _game.Get<UserGiftRepository>().Reset();
        // The server stops before the click, so that opening the menu runs into the failure and
        // brings up the dialog.
        _game.Server!.Condition = ServerCondition.Stopped;
        _game.Drive("click UIFrontView/menuButton", "wait UIGenericModal 120");

        _game.Server.Condition = ServerCondition.Open;
        // With the server open again, the positive button must carry on to the menu. Escape waits
        // for the menu first, so it also proves that it came.
        _game.Drive("click UIGenericModal/positiveButton");
        _game.Escape("UIGlobalMenuModal");
    }

    [Fact]
    public void WhatIsLockedSaysWhichQuestOpensIt()
    {
        // Home still makes views for later, and loads what they show.
        _game.Drive("pause 2");
        _game.Get<TutorialRepository>().Reset();
        _game.OpenMenu();

        // Tile needs the open menu, so both tile paths are worked out here, before the first
        // dialog appears.
        foreach (var locked in new[] { _game.Tile(MISSION), _game.Tile(BLACK_SMITH), "eventBanner", "towerBanner" })
        {
            _game.Drive($"click {locked}", "wait UIGenericModal");
            var message = _game.World.Scenes.All<UIGenericModal>().Single().entity.message;
            // A fitting message would begin "Clear quest 1-10 to open ".
            Assert.Matches(@"^Clear quest \d+-\d+ to open ", message);
            _game.Escape("UIGenericModal");
        }
    }

    [Fact]
    public void BackToTheTitleLeavesNothingBehindAndTheMenuOpensAgain()
    {
        _game.OpenMenu();
        _game.Choose(BACK_TO_TITLE);
        _game.Drive("click UIGenericModal/positiveButton");
        _game.ReachTitle();
        Assert.Empty(_game.World.Scenes.All<UIGlobalMenuModalState>());

        _game.Drive("gone UIGlobalMenuModal", "click UITitleView/touchArea");
        _game.WaitForHome();
        _game.OpenMenu();
    }

    [Fact]
    public void AnotherLanguageShowsAfterTheTitle()
    {
        _game.OpenMenu();
        _game.Choose(LANGUAGE_SETTING);
        // Two dialogs follow the choice of language: the first is accepted, the second declined,
        // and the way still leads to the title.
        _game.Drive(
            "click japaneseButton", "click UIGenericModal/positiveButton", "pause 1",
            "click UIGenericModal/negativeButton");
        _game.ReachTitle();
        _game.Drive("click UITitleView/touchArea");
        _game.WaitForHome();
        _game.OpenMenu();
        _game.Drive($"expect {_game.Tile(OPTION)}/buttonLabel \"オプション\"");
    }

    private void TapQuickly(params ButtonLabelType[] entries)
    {
        var stage = new ObjectStage(_game.World);
        // The stage counts Y upwards from the bottom and a tap counts it downwards from the top of
        // 1080, so a tile at Y 188 is tapped at 892. The query is lazy, but the spread below runs
        // it to the end before Drive starts, so the first tap can't disturb the later look-ups.
        var places = entries.Select(entry => stage.PlaceOf(stage.Find(_game.Tile(entry))!));
        _game.Drive([.. places.Select(place => $"tap {place.X:0} {1080 - place.Y:0}")]);
    }
}
