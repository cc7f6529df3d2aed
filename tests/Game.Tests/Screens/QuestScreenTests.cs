/*
 * Drives the quest screens of a running TestGame with short scripts of clicks, taps and waits,
 * then checks what they leave in the shared quest record, the stamina count, the dialogs and the
 * current screen. A test begins by assigning _game, through StartedAtHome, Veteran or ToTheSortie,
 * because the properties and helpers read that field. Info, Quest and Stamina look their object up
 * again at each read, so they follow the game when a test replaces it. Where a test needs progress
 * or spent stamina, QuickBattle and the domain services provide it without a battle being played.
 */
using Tarnel.Master;
using Tarnel.Tests.Net;

namespace Tarnel.Tests.Screens;

public sealed class QuestScreenTests : IDisposable
{
    private const long LowRoad = 210010001102, Cellar = 210010002201, Strongroom = 210010002301;
    private const string Start = "click UIQuestSortiePrepView/playButton/button";
    /// <summary>
    /// The tap goes to a point of the screen, not to a named control, so it hits whichever cell has
    /// come to rest there, in the episode list as in the chapter list. Scripts wait for the view,
    /// and often pause for its scrolling, before they use it.
    /// </summary>
    private const string TapTheFocus = "tap 1430 620", Back = "click UIFrontView/backButton";
    private const string Close = "click UIGenericModal/negativeButton", Yes = "click UIGenericModal/positiveButton";

    /// <summary>
    /// Games made by ToTheSortie keep their data here, which lets a second game in the same folder
    /// take up what the first one left.
    /// </summary>
    private readonly TemporaryFolder _folder = new();
    private TestGame _game = null!;

    private UserInfo Info => _game.Get<UserInfo>();
    private QuestInfo Quest => Info.currentQuestInfo;
    private int Stamina => _game.Get<UserStatusRepository>().GetUserStatus().Stamina.Quantity;

    public void Dispose()
    {
        _game.Dispose();
        _folder.Dispose();
    }

    [Fact]
    public void Each_first_clear_is_told_once_and_the_last_of_an_episode_opens_the_next()
    {
        _game = TestGame.StartedAtHome();
        // Runs through five chapters, from 210010001101 to 210010001105. The last one leaves the
        // loop once its news is closed, because after it the game goes on to the episodes and
        // there is no next cell to check.
        for (var chapter = LowRoad - 1; chapter < LowRoad + 4; chapter++)
        {
            Clear(chapter);
            Assert.NotEmpty(CloseAllNews());
            if (chapter == LowRoad + 3) break;
            // The list must have moved on to the chapter after the cleared one: clearing
            // 210010001101 gives 1101 - 1102 + 2 = 1, and clearing 210010001104 gives 4.
            Assert.Equal(chapter - LowRoad + 2, Chapters.collection.GetCurrentCellIndex());
            // Arriving a second time without a new clear must bring no news, which is the "told
            // once" of the name.
            _game.JumpTo(UIIndex.QuestChapterSelect);
            Assert.Empty(CloseAllNews());
        }

        _game.Drive("wait UIQuestEpisodeView", TapTheFocus, "wait UIQuestSelectionView");
        Assert.Equal(2, Quest.selectedEpisode!.EpisodeNumber);
        _game.Drive(Back, "wait UIQuestEpisodeView");
        Assert.Empty(CloseAllNews());
        _game.Drive(Back, "wait UIHomeView");
    }

    [Fact]
    public void A_chapters_chief_weaknesses_are_those_of_its_boss_and_of_many()
    {
        const long ofWaterAndBow = 5003001, ofEarthAndLance = 5005001, ofFireAndKnife = 5004001;
        const long bossOfLightAndSword = 5007001;
        _game = TestGame.StartedAtHome();
        // Of these ten enemies, four share water and bow and four share earth and lance, while the
        // fire enemy and the boss occur once each. A count alone could not tell those two apart,
        // so light and sword can get into the result, and fire and knife stay out, just because of
        // the boss.
        var chief = _game.Get<EnemyLoader>().GetChiefWeaknesses(
        [
            Stage([.. Enumerable.Repeat(ofWaterAndBow, 4), ofFireAndKnife]),
            Stage([.. Enumerable.Repeat(ofEarthAndLance, 4), bossOfLightAndSword]),
        ]);
        // The numbers are sorted before the cast, so the expected list has to stand in the numeric
        // order of the enum. The same holds for the weapons below.
        Assert.Equal([AttributeType.Earth, AttributeType.Water, AttributeType.Light],
            chief.Attributes.Order().Select(number => (AttributeType)number));
        Assert.Equal([WeaponType.Bow, WeaponType.Lance, WeaponType.Sword],
            chief.Weapons.Order().Select(number => (WeaponType)number));
        Assert.False(chief.HasMagicWeakness);

        static StageEnemies Stage(long[] enemies) =>
            new() { stageEnemyDatas = [.. enemies.Select(id => new StageEnemyData { enemyId = id })] };
    }

    [Fact]
    public void Neither_another_window_nor_the_hand_that_holds_a_chapter_for_its_details_moves_the_list()
    {
        _game = TestGame.Veteran();
        _game.Drive("click UIHomeView/quest/button", "wait UIQuestEpisodeView", "pause 1");
        _game.Drive("click UIQuestEpisodeView/episodeCollection/cell0", "pause 1", TapTheFocus);
        _game.Drive("wait UIQuestSelectionView", "pause 1");
        var focus = Chapters.collection.GetCurrentCellIndex();
        // The last assertion needs a smaller index than this one, so a list resting at its first
        // cell would make it impossible to meet.
        Assert.True(focus > 1);
        var place = Chapters.collection.cells.scrollPositionY;
        // The sizes end with 1920 by 1080 because the presses below are at x = 1430, which lies
        // outside a window 960 or 1024 wide.
        foreach (var size in (string[])["960 1080", "1024 768", "1920 1080"])
        {
            _game.Drive($"resize {size}", "pause 0.2");
            Assert.Equal(place, Chapters.collection.cells.scrollPositionY);
        }
        // The same drag is played twice. After a hold of 0.8 seconds it belongs to the details
        // modal and the list must stay; without the hold it must scroll the list back to a lower
        // index. The second run proves that the drag is long enough to move the list at all.
        string[] drag = ["drag 1430 720", "drag 1430 820", "drag 1430 920", "release", "pause 0.6"];
        _game.Drive(["press 1430 620", "pause 0.8", .. drag, "wait UIQuestDetailsModal", "key Escape", "pause 0.6"]);
        Assert.Equal(focus, Chapters.collection.GetCurrentCellIndex());
        _game.Drive(["press 1430 620", .. drag]);
        Assert.True(Chapters.collection.GetCurrentCellIndex() < focus);
    }

    [Theory]
    [InlineData(false, "UIQuestSortiePrepView")]
    [InlineData(true, "UIMultiSelectPlayTypeModal")]
    public void Only_who_may_play_together_is_asked_whether_he_goes_alone(bool isOpen, string next)
    {
        _game = TestGame.Veteran();
        if (!isOpen)
        {
            // Takes the step that unlocks playing together out of the loaded user response, and
            // resets the repository after that, so that its next read finds the shortened list.
            // The veteran has the step, hence nothing is to be done for the other case.
            var own = _game.Await(_game.Get<CompositeRepositoryLoader<Response.User.Gets>>().GetOrLoadAsync())!;
            own.tutorials = Array.FindAll(
                own.tutorials!, step => step.masterTutorialId != (long)MasterTutorialIds.DoneTutorialMultiUnlocked);
            _game.Get<TutorialRepository>().Reset();
        }
        Quest.Select(_game.Get<Masters>().QuestEpisode.Require(210010001200));
        _game.JumpTo(UIIndex.QuestChapterSelect);
        _game.Drive("pause 1", TapTheFocus, $"wait {next}");
    }

    [Fact]
    public void A_start_is_paid_once_however_often_it_is_tapped_and_is_offered_again_after_a_crash()
    {
        ToTheSortie(LowRoad);
        // Worked out before the start, so that a second payment would show as a lower count than
        // this.
        var left = Stamina - Quest.selectedChapter!.ConsumeStamina;
        _game.Drive("click supporterButton", "click UIQuestSupporterModal/cell0/choose", "gone UIQuestSupporterModal");
        var supporter = Info.currentPartyInfo.questFriendSupporterInfo.userId;
        // Calling the button's own handler gives three starts in a row with no Drive between them,
        // closer together than scripted clicks would come.
        var start = _game.World.Scenes.All<XIUIQuestStartButton>().Single().entity.onClick!;
        for (var i = 0; i < 3; i++) start();
        _game.WaitForScreen("Battle");
        Assert.Equal(left, Stamina);

        // Dropping the game in the middle of the battle plays the crash. The next one gets the
        // same folder and so finds the player and the run that had begun.
        _game.Dispose();
        _game = new TestGame(withServer: true, directory: _folder.Path);
        _game.Start();
        _game.ReachTitle();
        _game.Drive("click UITitleView/touchArea", "wait UIGenericModal", Yes);
        _game.WaitForScreen("Battle");
        // Stamina still equals the amount left after one payment, so going on with the run is not
        // charged again. The supporter must be a real one, above 0, or two empty records would
        // compare as equal.
        Assert.Equal((LowRoad, left), (Quest.masterQuestChapterId, Stamina));
        Assert.True(supporter > 0 && supporter == Info.currentPartyInfo.questFriendSupporterInfo.userId);
    }

    [Fact]
    public void A_start_that_finds_no_server_costs_nothing_and_goes_on_when_it_is_back()
    {
        ToTheSortie(LowRoad);
        var left = Stamina - Quest.selectedChapter!.ConsumeStamina;
        // The server has to be open again before Yes is pressed, as that press repeats the
        // request. The wait has a longer limit of 30 because the dialog comes after the attempt to
        // reach the server has failed.
        _game.Server!.Condition = ServerCondition.Stopped;
        _game.Drive(Start, "wait UIGenericModal 30");
        _game.Server.Condition = ServerCondition.Open;
        _game.Drive(Yes);
        _game.WaitForScreen("Battle");
        Assert.Equal(left, Stamina);
    }

    [Fact]
    public void A_new_day_before_the_start_leads_to_the_title_and_costs_nothing()
    {
        ToTheSortie(LowRoad);
        var before = Stamina;
        // The clock moves after the sortie is set up, so the game still holds yesterday's state
        // when it asks to start.
        _game.Server!.MoveClock(TimeSpan.FromDays(1));
        _game.Drive(Start, "contains UIGenericModal/message day", Close);
        _game.ReachTitle();
        _game.Drive("click UITitleView/touchArea");
        _game.WaitForScreen("OutGame");
        // No run is waiting to be resumed, so the refused start left nothing behind on the way
        // through the title.
        Assert.Null(_game.Await(_game.Get<QuestDomainService>().GetResuspendStatus()));
        Assert.Equal(before, Stamina);
    }

    [Fact]
    public void Too_little_stamina_leads_through_a_recovery_back_to_the_start()
    {
        using var proxy = new DamagingProxy();
        // The game talks to its server through the proxy, which can then spoil a chosen request.
        // The preparation starts runs until less than the price of one is left: with a price of
        // 10, a stamina of 34 would go to 24, 14 and 4.
        ToTheSortie(LowRoad, host: proxy.Between, prepare: () =>
        {
            while (Stamina >= _game.Get<Masters>().QuestChapter.Require(LowRoad).ConsumeStamina) StartRun(LowRoad);
        });
        var before = Stamina;
        // The refusal meets the first recovery request. The dialog stays open after it, and the
        // second press of useButton succeeds without any change to the proxy.
        proxy.Do(Harm.Refused, "stamina/recovery");
        _game.Drive(
            Start, "click UIStaminaRecoverConfirmModal/okButton",
            "click UIStaminaRecoverChooseModal/cell1/chooseButton",
            "click UIStaminaRecoverModal/incButton", "click useButton", Close, "gone UIGenericModal");
        Assert.Equal(before, Stamina);
        _game.Drive("click useButton", Close, "gone UIStaminaRecoverConfirmModal");
        Assert.True(Stamina > before);
        // The sortie view must show the recovered amount, not the one it was opened with.
        _game.Drive($"expect UIQuestSortiePrepView/beforeStamina {Stamina}", Start);
        _game.WaitForScreen("Battle");
    }

    [Fact]
    public void A_full_pack_and_a_party_without_a_leader_each_get_their_dialog()
    {
        ToTheSortie(LowRoad);
        var party = _game.Get<PartyRepository>().GetSync(1)!.UserData;
        // The with expression makes a changed copy, so party keeps its slots and can be written
        // back unchanged before the second half of the test.
        _game.Await(_game.Get<PartyRepository>().UpdateDataAsync(party with { slots = [new(), new(), new()] }));
        _game.Drive(Start, "contains UIGenericModal/message leader", Close, "gone UIGenericModal");
        _game.Await(_game.Get<PartyRepository>().UpdateDataAsync(party));

        var equipment = _game.Get<EquipmentRepository>();
        var room = _game.Get<UserStatusRepository>().GetUserStatus().GetLimitEquipmentHasCount();
        var piece = equipment.GetsSync().First().UserData;
        // Fills the pack to one piece above its limit: with room for 100 and 40 pieces held, 61
        // copies are added. Each copy needs an id of its own, or it would replace another instead
        // of adding to the count.
        _game.Await(equipment.UpdateDataAsync(
            Enumerable.Range(0, room + 1 - equipment.Models.Count).Select(i => piece with { equipmentId = $"x{i}" })));
        _game.Drive(Start, $"expect possessionAmount {room + 1}", "click sellButton", "gone UIQuestSortiePrepView");
        Assert.NotEqual("Quest", _game.Place);
    }

    [Fact]
    public void A_floor_that_bars_the_partys_items_asks_first_and_a_no_costs_nothing()
    {
        // The lamp room.
        const long first = 210010003101, floor = 210010003110;
        ToTheSortie(floor, prepare: () =>
        {
            // The nine chapters below the floor are cleared first, and the party then gets a
            // battle item, since without one the floor would have nothing to ask about.
            for (var below = first; below < floor; below++)
                _game.Await(_game.Container.Create<QuickBattle>().ClearAsync(below));
            var items = _game.Get<Masters>().BattleItem.DataList.Take(1).Select(row => row.MasterBattleItemId);
            var party = _game.Get<PartyRepository>().GetSync(1)!;
            _game.Await(_game.Get<PartyDomainService>().SetBattleItemsAsync(party, [.. items]));
        });
        var left = Stamina;
        // The pause gives a battle that started in spite of the no enough time to show itself
        // before the screen and stamina are compared.
        _game.Drive(Start, "contains UIGenericModal/message item", Close, "gone UIGenericModal", "pause 2");
        Assert.Equal(("OutGame", left), (_game.Screen, Stamina));
        _game.Drive(Start, Yes);
        _game.WaitForScreen("Battle");
    }

    [Fact]
    public void An_episode_whose_key_runs_out_during_the_sortie_says_so_and_can_be_opened_again()
    {
        _game = TestGame.Veteran();
        Quest.Select(_game.Get<QuestChapterRepository>().GetSync(Strongroom)!.masterEpisode);
        _game.JumpTo(UIIndex.QuestEpisodeSelect);
        // Kept as one script because it is played twice: for the first opening, and again after
        // the key has run out.
        string[] unlock = ["wait UIQuestEpisodeView", TapTheFocus, Yes, "gone UIGenericModal", "pause 0.5"];
        _game.Drive([.. unlock, TapTheFocus, "wait UIQuestSelectionView", TapTheFocus, "wait UIQuestSortiePrepView"]);

        // At first only the server knows, and its refusal leaves no cover behind.
        _game.Server!.MoveClock(TimeSpan.FromMinutes(31));
        // The first start meets the server's refusal. The second finds the game itself aware that
        // the episode has ended, and its dialog leads back to the episode list, where unlocking
        // begins anew.
        _game.Drive(Start, Close, "gone UIGenericModal", "pause 1");
        _game.Drive([Start, "contains UIGenericModal/message ended", Close, .. unlock, TapTheFocus]);
        _game.Drive("wait UIQuestSelectionView");
    }

    [Fact]
    public void A_chapter_without_plays_is_shut_until_more_are_bought()
    {
        _game = TestGame.Veteran();
        // Three started runs use up the plays of this chapter; they need not be won.
        for (var i = 0; i < 3; i++) StartRun(Cellar);
        _game.JumpTo(UIIndex.QuestChapterSelect);
        _game.Drive("wait UIQuestSelectionView", "contains playCount 0", TapTheFocus, "pause 1");
        // The tap on the shut chapter must leave the view type as it was, instead of going on to
        // the sortie.
        Assert.Equal(QuestViewType.QuestChapterSelect, Quest.CurrentQuestViewType);
        _game.Drive("click chargePlayCountButton", Yes, "gone UIGenericModal", "pause 0.5");
        _game.Drive(TapTheFocus, "wait UIQuestSortiePrepView");
    }

    [Theory]
    [InlineData(Cellar, 0, 3)]
    [InlineData(Cellar, 2, 1)]
    [InlineData(LowRoad, 0, 6)]
    public void Repeat_offers_no_more_runs_than_there_are_tries_and_stamina(long chapterId, int tried, int most)
    {
        ToTheSortie(chapterId, prepare: () =>
        {
            for (var i = 0; i < tried; i++) StartRun(chapterId);
            if (chapterId != LowRoad) return;
            var cost = _game.Get<Masters>().QuestChapter.Require(LowRoad).ConsumeStamina;
            while (Stamina >= (most + 1) * cost) StartRun(LowRoad);
        });
        _game.Drive("click autoRepeatButton", "click UIAutoRepeatSettingsModal/repeatCountCheckBox");
        var settings = _game.World.Scenes.All<UIAutoRepeatSettingsModal>().Single();
        while (settings.entity.canIncrease) _game.Drive("click UIAutoRepeatSettingsModal/incRepeatCountButton");
        _game.Drive($"expect UIAutoRepeatSettingsModal/repeatCount {most}");
    }

    [Fact]
    public void A_supporter_ends_a_series_of_repeats_and_an_empty_list_of_them_leads_back()
    {
        ToTheSortie(LowRoad);
        // Who applies how to repeat finds the switch beside it on.
        _game.Drive("click autoRepeatButton", "click UIAutoRepeatSettingsModal/applyButton",
            "gone UIAutoRepeatSettingsModal");
        Assert.True(Info.autoRepeatInfo.IsOn);
        // Applying the settings turned the switch on, so the first click turns it off and the
        // second on again, each with a dialog to close.
        foreach (var isOn in (bool[])[false, true])
        {
            _game.Drive("click autoRepeatSwitch", Close, "gone UIGenericModal");
            Assert.Equal(isOn, Info.autoRepeatInfo.IsOn);
        }
        _game.Drive("click supporterButton", "click UIQuestSupporterModal/cell0/choose", Close, "gone UIGenericModal");
        Assert.False(Info.autoRepeatInfo.IsOn);

        // Filtering by one rarity empties the list. Choosing the current supporter from there must
        // still close the modal, and it takes that supporter out of the party.
        _game.Drive(
            "click supporterButton", "click UIQuestSupporterModal/filterButton", "click resetButton",
            "click UISupporterFilterModal/rarity6/origin", "click applyButton",
            "see UIQuestSupporterModal/emptyMessage",
            "click currentSupporter/choose", "gone UIQuestSupporterModal");
        Assert.False(Info.currentPartyInfo.questFriendSupporterInfo.isSupportUserId);
    }

    [Fact]
    public void Another_episode_opens_on_its_own_chapters_after_a_lost_hard_one()
    {
        _game = TestGame.Veteran();
        var chapters = _game.Get<QuestChapterRepository>();
        // The hard chapter is selected first so that the episode chosen next has a leftover
        // difficulty to override. Kept, it could leave this episode's list with nothing to show.
        Quest.Select(chapters.GetsSync(chapter => chapter.Difficulty == QuestChapterDifficulty.Hard).First());
        Quest.Select(chapters.GetSync(Cellar)!.masterEpisode);
        _game.JumpTo(UIIndex.QuestChapterSelect);
        _game.Drive("wait UIQuestSelectionView");
        Assert.NotEmpty(Chapters.entity.collection.cells!);
    }

    /// <summary>
    /// Single throws when the view is missing or there twice, so a script has to reach the list
    /// before this is read.
    /// </summary>
    private UIQuestSelectionView Chapters => _game.World.Scenes.All<UIQuestSelectionView>().Single();

    /// <summary>
    /// The preparation runs before SetupQuestInfo and the jump, so the quest record and the view
    /// are built on the stamina, items and clears it leaves.
    /// </summary>
    private void ToTheSortie(long chapterId, Action? prepare = null, Func<GameHost, GameHost>? host = null)
    {
        _game = TestGame.Veteran(directory: _folder.Path, host: host);
        prepare?.Invoke();
        _game.Await(_game.Get<QuestDomainService>().SetupQuestInfo(chapterId));
        _game.JumpTo(UIIndex.QuestSortie);
        _game.Drive("wait UIQuestSortiePrepView");
    }

    /// <summary>
    /// Starts a run and abandons it, which is enough to spend its stamina and one of its plays.
    /// Choosing comes first because the start request takes its enemies from the quest record.
    /// </summary>
    private void StartRun(long chapterId)
    {
        var quests = _game.Get<QuestDomainService>();
        _game.Await(_game.Container.Create<QuickBattle>().ChooseAsync(chapterId));
        _game.Await(quests.RequestQuestStartAsync(chapterId, Quest.GetQuestAllEnemies(), null, null, false));
    }

    /// <summary>As the way back from a won battle leaves it.</summary>
    private void Clear(long chapterId)
    {
        // Going home first puts the list away, so the jump after the clear opens it afresh and it
        // can bring its news.
        _game.JumpTo(UIIndex.Home);
        _game.Await(_game.Container.Create<QuickBattle>().ClearAsync(chapterId));
        _game.JumpTo(UIIndex.QuestChapterSelect);
    }

    /// <summary>Gives the modals that came, until none has for longer than any animation lasts.</summary>
    private List<string> CloseAllNews()
    {
        var news = new List<string>();
        // Ends when 480 steps pass without a modal. The range check stops the test with a failure
        // at the ninth modal, where one that ignores Escape would otherwise keep the loop running.
        while (_game.World.StepUntil(() => Modal() is not null, 480))
        {
            news.Add(Modal()!.GetType().Name);
            _game.Drive("key Escape", "pause 0.3");
            Assert.InRange(news.Count, 1, 8);
        }

        return news;

        // A modal counts once its opening animation is over, so that Escape isn't sent to one that
        // is still coming in.
        UIClassBase? Modal() => _game.World.Scenes.All<UIClassBase>().FirstOrDefault(view =>
            view.isInAnimationFinish && view.GetType().Name.EndsWith("Modal", StringComparison.Ordinal));
    }
}
