/*
 * Plays the tutorial from the first choice to the later feature walks in a real game world and
 * checks what was taught, stored and unlocked. A test starts a game, gives it to a Beginner, and
 * alternates between PlayUntil, where the Beginner follows the lessons up to a condition or
 * tutorial step, and Drive, where the test gives its own commands as text. Heard collects the
 * message labels on the way, so it serves both as a place to stop and as proof of what was shown.
 * Tests about restarts hand a folder from one game to the next, and a new Beginner there begins
 * with nothing heard.
 */
using System.Numerics;
using R3;
using Tarnel.Battle;
using Tarnel.Engine.Rigs;
using Tarnel.Master;
using Tarnel.Tests.Net;
using static Tarnel.MasterTutorialIds;

namespace Tarnel.Tests;

/// <summary>
/// The fight is reached through static instances such as BattleManager.Instance. They are read
/// after PlayUntil or StepUntil has brought the game into a battle, and the null-forgiving marks
/// rely on that order.
/// </summary>
public class OpeningTests
{
    /// <summary>
    /// Master ids, not ids of owned characters: Heroine is compared with MasterCharacterId, and
    /// Fenna is what RegisterCharacterAsync is given.
    /// </summary>
    private const long Heroine = 600211102001, Fenna = 600210201001;

    /// <summary>
    /// Follows the whole opening in one game, stopping at chosen messages to try input that the
    /// lesson should refuse or allow.
    /// </summary>
    [Fact]
    public void The_opening_leads_a_heroine_home_through_every_lesson()
    {
        using var game = Beginner.Start();
        var player = new Beginner(game);
        // The choice is made here and not left to the Beginner, because the end of the test looks
        // for the heroine's master id.
        game.Drive("wait UIGenderSelectView 30", "pause 0.5", "click UIGenderSelectView/femaleButton");
        player.PlayUntil(() => player.Heard.Contains("ElementField"));
        Assert.Equal(3, BattleManager.Instance!.ElementAttack.SpecialAttackDatas.Count);
        player.PlayUntil(() => player.Heard.Contains("Episode"));

        // Nothing beside the frame answers.
        game.Drive("key Escape", "tap 80 60", "scrolldown UIQuestEpisodeView/episodeCollection 3", "key Enter",
            "pause 1");
        // The place and the step are both checked, since a stray key could leave the screen or
        // finish the lesson without leaving it.
        Assert.Equal("Quest", game.Place);
        Assert.Equal("Tutorial.Episode", game.Get<UITutorialPresenter>().Step?.Label);

        // It does where it is what the lesson asks for.
        player.PlayUntil(() => player.Heard.Contains("PartyDone"));
        game.Drive("pause 1", "key Escape", "see UITutorial/Tutorial.SetOut 10");

        // The lesson is the player's own, the rest of the fight is everybody's.
        player.PlayUntil(() => player.Heard.Contains("Switch"));
        // At Switch the protection from damage is still on. The next line plays until it is
        // lifted, and from there the pause menu has to open even if a lesson is showing.
        Assert.True(BattleManager.Instance!.IsTutorialNoDamage);
        player.PlayUntil(() => !BattleManager.Instance!.IsTutorialNoDamage);

        // Who can lose can pause, whatever is being explained.
        game.Drive("key P", "wait UIBattleMenuModal", "key P", "gone UIBattleMenuModal");

        // Counted before the character is drawn, so that exactly one more at the end rules out
        // both a lost and a doubled draw.
        var owned = game.Get<CharacterRepository>().GetsSync().Count;
        player.PlayUntil(DoneTutorial12);
        game.WaitForHome();

        // Superset takes the required labels first and lets the player have heard others as well.
        // It says nothing about their order.
        Assert.Superset(
            new HashSet<string> { "Move", "Step", "Attack", "Skill", "Special", "Element", "Switch", "Fell", "Keep" },
            player.Heard.ToHashSet());
        Assert.True(game.Get<TutorialRepository>().IsReadAllForcedTutorial());
        Assert.False(game.Get<UserInfo>().IsTutorialPlaying);
        var characters = game.Get<CharacterRepository>().GetsSync();
        Assert.Equal(owned + 1, characters.Count);
        Assert.Contains(characters, character => character.MasterCharacterId == Heroine);
        Assert.Equal(3, Party(game).Length);
    }

    /// <summary>
    /// The last command of a case is the one that lets go; what comes before it starts the run. The
    /// test relies on this to put a pause of its own between the two.
    /// </summary>
    [Theory]
    [InlineData("keydown D", "keyup D")]
    [InlineData("press 600 600", "drag 700 640", "release")]
    public void Who_has_run_up_to_an_enemy_has_learnt_to_run(params string[] run)
    {
        using var game = Beginner.Start();
        var player = new Beginner(game);
        player.PlayUntil(() => player.Heard.Contains("Move"));

        // Not who has one come to him.
        var (hero, enemy) = (BattleManager.Instance!.CurrentPlayer!, BattleManager.Instance.Enemies[0].Ctrl!);
        // Kept so that the enemy can be put back. Left beside the hero, he would spoil the two
        // runs that follow.
        var place = enemy.Position;
        // One unit away is near enough to count as met, yet the hero has not moved himself, so the
        // lesson must stay at Move.
        enemy.SetPosition(hero.Position + Vector3.UnitX);
        game.Drive("pause 1", "see UITutorial/Tutorial.Move");
        enemy.SetPosition(place);

        // For the keyboard this becomes keydown D, pause 0.1, keyup D: too short a run, so after
        // another 0.5 the lesson is still Move. The next line holds the same key for 0.3, and Step
        // appears.
        game.Drive([.. run[..^1], "pause 0.1", run[^1], "pause 0.5", "see UITutorial/Tutorial.Move"]);
        game.Drive([.. run[..^1], "pause 0.3", run[^1], "see UITutorial/Tutorial.Step"]);
    }

    /// <summary>
    /// The case is the button on the result screen: one goes on, the other tries again. Both have
    /// to lead to the end of the opening.
    /// </summary>
    [Theory]
    [InlineData("nextButton")]
    [InlineData("retryButton/button")]
    public void Who_loses_the_first_quest_gets_no_advice_that_he_can_not_follow_and_is_led_on(string way)
    {
        using var game = Beginner.Start();
        var player = new Beginner(game);
        // The message alone is not enough. Waiting for the flag as well puts the defeat in the
        // part of the fight that the tutorial no longer protects.
        player.PlayUntil(() => player.Heard.Contains("Fell") && !BattleManager.Instance!.IsTutorialNoDamage);
        BattleSwitches.Do(BattleSwitches.Deed.DefeatParty);
        // The offer to continue has to be turned down first, because the result screen with the
        // button under test comes after it.
        game.Drive("wait UIBattleContinueConfirmModal 20", "click retireButton", "see UIQuestResultView/nextButton 40",
            "pause 2", $"click UIQuestResultView/{way}");
        player.PlayUntil(DoneTutorial12);
        game.WaitForHome();
    }

    /// <summary>
    /// Both menu buttons ask for confirmation in the same generic modal, so the cases differ in a
    /// single click and share the way home.
    /// </summary>
    [Theory]
    [InlineData("retiredButton")]
    [InlineData("challengeAgainButton")]
    public void Who_leaves_the_first_fight_by_its_menu_is_led_on(string way)
    {
        using var game = Beginner.Start();
        var player = new Beginner(game);
        player.PlayUntil(() => player.Heard.Contains("Fell"));
        game.Drive("key P", $"click UIBattleMenuModal/{way}", "click UIGenericModal/positiveButton");
        player.PlayUntil(DoneTutorial12);
        game.WaitForHome();
    }

    /// <summary>
    /// After Switch the Beginner is no longer used. The test steps the world itself and strikes
    /// instead of obeying, which is what brings the fight on before the lesson is done.
    /// </summary>
    [Fact]
    public void Who_strikes_before_he_takes_over_has_a_fight_and_is_told_again_when_somebody_lies()
    {
        using var game = Beginner.Start();
        var player = new Beginner(game);
        player.PlayUntil(() => player.Heard.Contains("Switch"));
        // The starting point of the check: the enemies stand still while the lesson waits. Both
        // later asserts expect them to be moving.
        Assert.True(AIManager.Instance!.IsPauseEnemy);
        var lessons = game.Get<UITutorialPresenter>();
        string? Told() => lessons.Step?.Label;
        // StepUntil returns false when the limit runs out. Told() is evaluated after it, so a
        // failure names the lesson at which the fight got stuck.
        Assert.True(game.World.StepUntil(() => Strikes("Tutorial.Fell"), 3600), Told());
        Assert.False(AIManager.Instance.IsPauseEnemy);
        // The label was Switch before and Fell in between, so reaching Switch again shows that the
        // lesson was given a second time.
        Assert.True(game.World.StepUntil(() => Strikes("Tutorial.Switch"), 7200), Told());
        Assert.False(AIManager.Instance.IsPauseEnemy);

        // A condition that also acts: it strikes in frames divisible by 30, such as 30, 60 and 90,
        // and then compares the label. The player is looked up at the strike because the leader
        // may have changed.
        bool Strikes(string until)
        {
            if (game.World.Frame % 30 == 0) BattleManager.Instance!.CurrentPlayer!.OnTapAction(new() { IsButtonAction = true });
            return Told() == until;
        }
    }

    /// <summary>
    /// Starts at Move, changes the leader and turns his command ring to the items, then lets the
    /// Beginner go on from that unusual state.
    /// </summary>
    [Fact]
    public void Who_has_turned_to_the_page_of_items_is_still_taught_to_step()
    {
        using var game = Beginner.Start();
        var player = new Beginner(game);
        player.PlayUntil(() => player.Heard.Contains("Move"));

        // What waits for a later fight says so.
        game.Drive("key P", "pause 0.1", "contains UIBattleCockpitView/messageBar later", "gone UIBattleMenuModal 0");

        // Whoever leads next has a ring without the lesson's locks.
        game.Drive("key D2", "pause 0.5", "key Tab", "pause 0.5");
        // Read after the change of leader and the Tab key. The assert makes sure the ring really
        // shows items, as the rest would prove nothing otherwise.
        var ring = BattleCache.Instance.UiBattleCockpitView!.commandMenu;
        Assert.Equal(UIBattleConstant.CommandType.ITEM, ring.commandType);

        // Attack comes after the stepping lesson, so hearing it shows that the page of items did
        // not block the way.
        player.PlayUntil(() => player.Heard.Contains("Attack"));
    }

    /// <summary>
    /// Runs the opening in short stretches. A stretch begins with a copy of the data as it was at
    /// the message where the last one stopped.
    /// </summary>
    [Fact]
    public void The_opening_goes_on_in_each_step_in_which_the_game_was_killed()
    {
        using var folder = new TemporaryFolder();
        // The variable before names the folder that the next game starts from, and owned is filled
        // in later, when the run for Draw is reached.
        var (before, owned) = (Path.Combine(folder.Path, "0"), 0);
        // The order matters: a run resumes where the previous one was cut off, so a label must
        // still lie ahead at that point.
        string[] messages =
        [
            "Attack", "Special", "Element", "Episode", "StoryChapter", "EmptyPlace", "PartyDone", "SetOut", "Switch",
            "Draw", "Keep",
        ];
        // Index pairs a label with its position. Run 0 plays in folder 0 and is copied to 1, run 1
        // plays in 1 and is copied to 2, and with eleven labels the last game starts from folder
        // 11.
        foreach (var (run, message) in messages.Index())
        {
            // Disposed at the end of the loop body, after the copy has been taken. The copy
            // therefore holds what a killed game leaves behind, not what an orderly shutdown would
            // write.
            using var game = Beginner.Start(before);
            var player = new Beginner(game);
            player.PlayUntil(() => player.Heard.Contains(message));
            // Taken in the run that stops at Draw, so it is the number before the new character
            // joins. The run for Keep and the last game both come after it.
            if (message == "Draw") owned = game.Get<CharacterRepository>().GetsSync().Count;
            before = Snapshot.Copy(before, Path.Combine(folder.Path, $"{run + 1}"));
        }

        using var last = Beginner.Start(before);
        var beginner = new Beginner(last);
        beginner.PlayUntil(DoneTutorial12);
        // The last copy was made at Keep, yet the game begins again at Draw: a character who was
        // shown but not kept is not yet owned. One more than before shows that the repeated draw
        // adds no second one.
        Assert.Equal("Draw", beginner.Heard[0]);
        Assert.Equal(owned + 1, last.Get<CharacterRepository>().GetsSync().Count);
        // The party is loaded again before it is counted, so the result does not rest on what the
        // session had in memory.
        last.Await(last.Get<PartyRepository>().LoadAsync());
        Assert.Equal(3, Party(last).Length);
    }

    /// <summary>
    /// Checks that a won battle is stored before its closing scene plays: the restarted game goes
    /// to the scene without a lesson on the way.
    /// </summary>
    [Fact]
    public void Who_is_killed_in_the_scene_after_a_battle_of_the_opening_sees_it_again_without_the_fight()
    {
        using var folder = new TemporaryFolder();
        var (before, after) = (Path.Combine(folder.Path, "0"), Path.Combine(folder.Path, "1"));
        using (var game = Beginner.Start(before))
        {
            var player = new Beginner(game);
            player.PlayUntil(() => player.Heard.Contains("Special"));
            // Scenes are let through from here on, after the lessons of the fight. The second game
            // needs the same setting again before it plays.
            LuaScriptManager.Instance.BlockPlayAdventure = false;
            player.PlayUntil(() => IsInScene(game));
            // Copied while the game is still running in the scene, before the using block disposes
            // it, to stand for a kill.
            Snapshot.Copy(before, after);
        }

        using var next = Beginner.Start(after);
        LuaScriptManager.Instance.BlockPlayAdventure = false;
        var again = new Beginner(next);
        again.PlayUntil(() => IsInScene(next));
        // An empty list means that no lesson of the fight came before the scene. The next wait
        // then shows that the opening goes on to the following battle.
        Assert.Empty(again.Heard);
        again.PlayUntil(() => again.Heard.Contains("ElementField"));

        // The menu view may exist while hidden, so being active is what counts as being in a
        // scene.
        static bool IsInScene(TestGame game) =>
            game.World.Scenes.All<UIAdvMenuView>().Any(menu => menu.Object.IsActive);
    }

    /// <summary>
    /// The proxy is created first because the game connects through its address. Being declared
    /// first, it is also disposed last, after the game has let go of the connection.
    /// </summary>
    [Fact]
    public void A_load_that_is_refused_in_a_battle_of_the_opening_leads_to_the_title_and_on()
    {
        using var proxy = new DamagingProxy();
        using var game = Beginner.Start(host: proxy.Between);

        // The battle's result is the first to ask for them.
        game.Get<MissionRepository>().Reset();
        // The repository and its loader are both reset, so the missions have to be requested again
        // and the refusal has a request to hit.
        game.Get<CompositeRepositoryLoader<Response.Mission.Gets>>().Reset();
        // Set after the start, so the requests of the start itself are not refused. Reaching
        // DoneTutorial03 then shows that the player got back in through the title.
        proxy.Do(Harm.Refused, "mission/gets");
        new Beginner(game).PlayUntil(DoneTutorial03);
    }

    /// <summary>
    /// Stops the server at the first use of a route and opens it at the next change of status, so
    /// the opening has to survive by repeating its requests.
    /// </summary>
    [Fact]
    public void The_opening_can_be_finished_though_each_of_its_requests_fails_once()
    {
        using var game = Beginner.Start();
        var (player, failed) = (new Beginner(game), new HashSet<string>());
        // Add returns true the first time a route is seen. When api/quest/start becomes busy, it
        // is added and the server stops; when the call ends, the server opens; at the retry Add
        // returns false and it stays open. Add is not reached while isBusy is false, so an idle
        // status uses up no route.
        using var line = ServerRequest.CurrentStatus.Subscribe(call =>
            game.Server!.Condition =
                call.isBusy && failed.Add(call.routing) ? ServerCondition.Stopped : ServerCondition.Open);

        player.PlayUntil(DoneTutorial12);

        // Guards the test itself: these routes must really have been requested, and so refused
        // once, or finishing would show little.
        Assert.Superset(
            new HashSet<string>
            {
                "api/user/update", "api/tutorial/sets", "api/party/sets", "api/quest/start", "api/quest/finish",
                "api/tutorial/lottery/sets",
            },
            failed);
        Assert.Equal(3, Party(game).Length);
    }

    /// <summary>
    /// Moves the server's clock on by a day at four points, the last of them with the draw still
    /// open.
    /// </summary>
    [Fact]
    public void A_new_day_neither_ends_the_opening_nor_draws_twice()
    {
        using var game = Beginner.Start();
        var player = new Beginner(game);
        foreach (var message in (string[])["Attack", "Episode", "SetOut", "Draw"])
        {
            player.PlayUntil(() => player.Heard.Contains(message));
            game.Server!.MoveClock(TimeSpan.FromDays(1));
        }
        // Counted after the last change of day and before the draw is kept. A second draw caused
        // by the new day would make it two more.
        var owned = game.Get<CharacterRepository>().GetsSync().Count;
        player.PlayUntil(DoneTutorial12);
        Assert.Equal(owned + 1, game.Get<CharacterRepository>().GetsSync().Count);
    }

    /// <summary>
    /// Covers two meanings of Escape: during the lottery show it skips, on the result it must not
    /// decide to keep the character.
    /// </summary>
    [Fact]
    public void Escape_skips_the_first_lanterns_and_keeps_nobody_unasked()
    {
        using var game = Beginner.Start();
        var player = new Beginner(game);
        player.PlayUntil(DoneTutorial01);
        // Together with the return to the title this offers the shortened opening, which leads to
        // the lottery without the fights.
        game.Get<UserStartupStatusRepository>().SetTutorialSkipAvailableKey(true);
        game.ReturnToTheTitle();
        player.PlayUntil(() => game.Place == "LotteryShow");
        string[] escape = ["key Escape", "pause 0.6"];

        game.Drive("wait UILotterySkipView");
        // Looked up once the view is there. The loop below presses Escape until the skip button
        // shows, and one press more uses the button, which then has to be gone.
        var show = game.World.Scenes.All<UILotterySkipView>().Single();
        while (!show.IsSkipButtonShown) game.Drive(escape);
        game.Drive(escape);
        Assert.False(show.IsSkipButtonShown);

        // The message alone would stop while the lesson still holds the screen. The step must be
        // gone too, so that Escape meets the bare result.
        player.PlayUntil(() => player.Heard.Contains("Keep") && game.Get<UITutorialPresenter>().Step is null);
        game.Drive([.. escape, .. escape, .. escape]);
        // Three presses later the last step is still unread, so nothing was confirmed. The header
        // is hidden at the same time and fades in after the result has been left by its own
        // button.
        Assert.False(game.Get<TutorialRepository>().IsRead(DoneTutorial12));
        Assert.Equal(0, HeaderAlpha());
        game.Drive("click UILotteryResultView/backButton", "gone UILotteryResultView");
        Assert.True(game.World.StepUntil(() => HeaderAlpha() == 1, 120));

        // The transparency is set on the header's parent, so the value is read from the
        // CanvasGroup there.
        float HeaderAlpha() =>
            game.World.Scenes.All<UIFrontView>().Single().header.Object.Parent!.Get<CanvasGroup>()!.Alpha;
    }

    /// <summary>
    /// One long career, in order: skipped opening, training, items, missions, board, gems,
    /// equipment, events and multiplayer, then screen help and exploration. Later parts need the
    /// chapters cleared in earlier ones, so their order can't be changed freely.
    /// </summary>
    [Fact]
    public void Each_feature_opens_with_its_chapter_and_its_walk()
    {
        using var game = Beginner.Start();
        var (player, locks) = (new Beginner(game), game.Get<FeatureLockService>());
        player.PlayUntil(DoneTutorial01);

        // Who has seen the opening on this device may skip it, and has a party all the same.
        game.Get<UserStartupStatusRepository>().SetTutorialSkipAvailableKey(true);
        game.ReturnToTheTitle();
        player.PlayUntil(DoneTutorial12);
        Assert.Equal(3, Party(game).Length);
        game.SkipTheNewsOfTheDay();
        // Joined with "and", so one feature open too early fails the test. The matching check near
        // the end joins its locks with "or" inside Assert.False, so one lock left over fails it.
        Assert.True(locks.IsTrainingTabLocked() && locks.IsMissionLocked() && locks.IsEventTabLocked());

        Clear(1101, 1102, 1103);
        player.PlayUntil(DoneTutorialAumraBoardEnd);
        game.Drive("click UIQuestEpisodeView/mainTab", "pause 1", "click UIQuestEpisodeView/episodeCollection/cell0");
        player.PlayUntil(() => game.World.Scenes.All<UIQuestSelectionView>().Any(view => view.Object.IsActive));
        game.Drive("pause 6", "click UIQuestSelectionView/collection/cell3", "pause 2");
        // Clicks again if the first click has not yet brought a lesson. When one is already
        // showing, the extra click would go against it, so the step is asked first.
        if (game.Get<UITutorialPresenter>().Step is null) game.Drive("click UIQuestSelectionView/collection/cell3");
        player.PlayUntil(() => player.Heard.Contains("Items"));

        // A hand that slips on the button doesn't turn to another party, which would take the button away.
        game.Drive("press 1508 850", "drag 1400 850", "drag 1100 850", "drag 800 850", "release", "pause 1");
        Assert.Equal("Tutorial.Items", game.Get<UITutorialPresenter>().Step?.Label);
        player.PlayUntil(DoneTutorialItemEdit);
        // The Beginner carries on and wins this chapter by playing. Waiting for Quest as well
        // makes sure the battle has been left before the next one starts.
        player.PlayUntil(
            () => game.Get<QuestChapterRepository>().IsClearedChapter(210010001104) && game.Place == "Quest");

        // Remembered so that the following battle can be shown to cost stamina, which needs the
        // variant of Play that asks the server.
        var stamina = game.Get<UserStatusRepository>().GetUserStatus().userStatus.stamina!.quantity;
        Play(1105);
        Assert.True(game.Get<UserStatusRepository>().GetUserStatus().userStatus.stamina!.quantity < stamina);
        player.PlayUntil(DoneTutorialMissionEnd);
        Assert.Superset(
            new HashSet<string> { "Explore.Ways", "Explore.Chests", "Explore.Boss", "MissionHome", "BingoSheet" },
            player.Heard.ToHashSet());

        // The board's lesson waits for him there.
        game.JumpTo(UIIndex.Home);
        game.Drive("pause 3", "click UIHomeView/character/button", "click UICharacterCollectionView/cell0", "pause 1");
        // The details page alone starts nothing; the lesson belongs to the board's tab, which is
        // opened next.
        Assert.Null(game.Get<UITutorialPresenter>().Step);
        game.Drive("click UICharacterDetailsView/aumraBoardTab");
        player.PlayUntil(DoneTutorialAumraBoardPanel);
        Assert.Contains("BoardPanels", player.Heard);

        var quest = game.Get<UserInfo>().currentQuestInfo;
        // Selected before the jump, so that the chapter screen opens on this episode and its first
        // cell is the quest meant.
        quest.Select(game.Get<Masters>().QuestEpisode.Require(210010001200));
        game.JumpTo(UIIndex.QuestChapterSelect);
        game.Drive("pause 6", "click UIQuestSelectionView/collection/cell0", "pause 2");
        if (game.Get<UITutorialPresenter>().Step is null) game.Drive("click UIQuestSelectionView/collection/cell0");
        player.PlayUntil(DoneTutorialMemoryGemFormation);
        Assert.Contains("Gems", player.Heard);

        // It is the hero who is dressed, however rare the others are.
        game.Await(game.Get<DebugService>().RegisterCharacterAsync(Fenna, rarity: 5));
        Clear(1201, 1202, 1203, 1204, 1205);
        player.PlayUntil(DoneTutorialEquipmentEnd);
        // Filters for characters wearing something on the head. Single then fails for nobody as
        // well as for two, and returns the one whose type is checked.
        var dressed = game.Get<CharacterRepository>().GetsSync(one => one.GetEquipment(EquipmentType.Head) is not null);
        Assert.Equal(CharacterType.MainCharacter, Assert.Single(dressed).CharacterType);
        ReadHelp();
        game.JumpTo(UIIndex.Home);
        player.PlayUntil(DoneTutorialEventEnd);
        ReadHelp();
        game.JumpTo(UIIndex.Home);
        player.PlayUntil(DoneTutorialMultiUnlocked);

        Assert.Superset(
            new HashSet<string> { "Training", "PackItems", "Arm", "Wear", "Bench", "Events" },
            player.Heard.ToHashSet());
        Assert.False(locks.IsTrainingTabLocked() || locks.IsItemEditLocked() || locks.IsMissionLocked()
            || locks.IsBlackSmithLocked() || locks.IsEventTabLocked() || locks.IsHardTabLocked());

        // A screen's own help comes once.
        game.JumpTo(UIIndex.Friend);
        // The first visit must show the help, or its absence on the second visit would prove
        // nothing.
        ReadHelp();
        game.JumpTo(UIIndex.Home);
        game.JumpTo(UIIndex.Friend);
        game.Drive("pause 2", "gone UITutorialTipsModal");

        // Pairs a chapter with the lesson expected in it. The label is put together from both, so
        // 7102 waits for Explore.Traps.
        foreach (var (chapter, lesson) in ((int, string)[])[(7101, "Key"), (7102, "Traps"), (7103, "Springs")])
        {
            Play(chapter, asksServer: false);
            player.PlayUntil(() => player.Heard.Contains("Explore." + lesson));
            // The picture turns to what is talked about, though the fight stands still.
            var cameras = game.World.Scenes.All<VirtualCamera>().Select(camera => camera.Object.Name);
            // Compares two truths: for Key the extra camera must be missing, for Traps and Springs
            // it must be there.
            Assert.Equal(lesson != "Key", cameras.Contains("PlaceCamera"));
            player.PlayUntil(() => game.Place is not null);
        }

        void ReadHelp() =>
            game.Drive("wait UITutorialTipsModal", "pause 0.5", "key Escape", "gone UITutorialTipsModal");

        // Adds the short number to a common base: 1105 becomes 210010001105. The base does not fit
        // an int, so the sum is calculated as a long.
        void Play(int chapter, bool asksServer = true) => game.Await(
            game.Container.Create<QuickBattle>().StartAsync(210010000000 + chapter, asksServer));

        // Unlike the helpers of the same name that stay where they are, this one ends at home,
        // where the walks of the new features begin.
        void Clear(params int[] chapters)
        {
            foreach (var chapter in chapters)
                game.Await(game.Container.Create<QuickBattle>().ClearAsync(210010000000 + chapter));
            game.JumpTo(UIIndex.Home);
        }
    }

    /// <summary>
    /// In one case the player stays in the story, in the other he goes home as soon as the
    /// blacksmith opens. The count of news shows whether the story still tells him.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_plays_on_hears_once_what_waits_at_home_and_who_has_been_there_hears_it_no_more(bool playsOn)
    {
        using var game = new TestGame(withServer: true);
        game.Await(game.Container.Create<QuickStart>().RunAsync(PlayerStart.Beginner));
        // The steps left open. The rest are marked as read below, so other lessons can't get
        // between the player and the news that is counted.
        var waiting = new HashSet<MasterTutorialIds>
        {
            DoneTutorialEquipmentStart, DoneTutorialEquipmentHome, DoneTutorialEquipmentChange, DoneTutorialEquipmentRefine,
            DoneTutorialEquipmentEnd, DoneTutorialEquipmentStandby, DoneTutorialEventStart, DoneTutorialEventEnd,
            DoneTutorialHomeBlackSmithUnlocked, DoneTutorialMultiUnlocked,
        };
        game.Await(game.Get<TutorialRepository>().ReadAsync(
            Enum.GetValues<MasterTutorialIds>().Where(step => !waiting.Contains(step)).Select(step => (long)step)));
        var player = new Beginner(game);
        Clear(1101, 1102, 1103, 1104, 1105, 1201, 1202);
        // The count before chapter 1203 must be zero, which ties the news to that chapter and not
        // to an earlier one.
        Assert.Equal(0, CountNews());

        Clear(1203);
        if (!playsOn) ComeHome();
        Assert.Equal(playsOn ? 1 : 0, CountNews());
        // Clearing 1203 once more must not bring the news back. Zero is expected in both cases,
        // whether it was heard in the story or at home.
        Clear(1203, 1204);
        Assert.Equal(0, CountNews());
        if (playsOn) ComeHome();

        void ComeHome()
        {
            game.JumpTo(UIIndex.Home);
            player.PlayUntil(() => player.Heard.Contains("EquipmentFormation"));
        }

        void Clear(params int[] chapters)
        {
            foreach (var chapter in chapters)
                game.Await(game.Container.Create<QuickBattle>().ClearAsync(210010000000 + chapter));
        }

        // Opens the chapter screen and closes modal after modal until 480 steps pass without one.
        // Reward modals are closed too, as they could hide the news, but do not add to the number.
        int CountNews()
        {
            game.JumpTo(UIIndex.QuestChapterSelect);
            var news = 0;
            while (game.World.StepUntil(() => IsShown<UIGenericModal>() || IsShown<UIRewardObtainModal>(), 480))
            {
                // Looked at before Escape, which takes the modal away. The pause afterwards gives
                // it time to go before the next round.
                if (game.World.Scenes.All<UIGenericModal>().Any(modal => modal.entity.message!.Contains("Blacksmith"))) news++;
                game.Drive("key Escape", "pause 0.6");
            }
            return news;
        }

        // Waits for the end of the opening animation, so Escape is sent to a modal that has
        // finished appearing.
        bool IsShown<T>() where T : UIClassBase => game.World.Scenes.All<T>().Any(view => view.isInAnimationFinish);
    }

    /// <summary>
    /// Shrinks the window during the lesson on the character list, then checks both the label of
    /// the sort button and the position of the message.
    /// </summary>
    [Fact]
    public void A_lesson_is_whole_in_the_smallest_window_and_claims_no_order_for_a_list_that_begins_with_its_pupil()
    {
        using var game = new TestGame(withServer: true);
        game.Await(game.Container.Create<QuickStart>().RunAsync(PlayerStart.Beginner));
        var quick = game.Container.Create<QuickBattle>();
        foreach (var chapter in new[] { 1101, 1102, 1103 }) game.Await(quick.ClearAsync(210010000000 + chapter));
        game.JumpTo(UIIndex.Home);
        var player = new Beginner(game);
        player.PlayUntil(() => player.Heard.Contains("Hero"));

        game.Drive("resize 960 540", "pause 0.3", "expect UICharacterCollectionView/sortButton \"Sort by\"");
        var lesson = game.World.Scenes.All<UITutorial>().Single();
        var (whole, message) = (lesson.Object.Rect.LocalRect, lesson.messageContainer.windowRect);
        // Takes the edge at half the height below the message's centre. With a height of 100 at Y
        // -200 it lies at -250, inside a window that reaches from -270 to 270; at -230 it would
        // lie at -280 and fail.
        Assert.InRange(message.AnchoredPosition.Y - message.LocalRect.Size.Y / 2, whole.Min.Y, whole.Max.Y);
    }

    /// <summary>
    /// Closes the game between two parts of one walk and expects the second part to come later, at
    /// the screen it belongs to.
    /// </summary>
    [Fact]
    public void A_game_that_is_closed_after_the_diaries_still_shows_the_training()
    {
        using var folder = new TemporaryFolder();
        // The block ends before the second game starts, so the first has closed and the folder is
        // used by one game at a time.
        using (var game = new TestGame(withServer: true, directory: folder.Path))
        {
            game.Await(game.Container.Create<QuickStart>().RunAsync(PlayerStart.Beginner));
            var quick = game.Container.Create<QuickBattle>();
            foreach (var chapter in new[] { 1101, 1102, 1103 }) game.Await(quick.ClearAsync(210010000000 + chapter));
            game.JumpTo(UIIndex.Home);
            new Beginner(game).PlayUntil(DoneTutorialAumraBoardRefine);
        }

        using var next = new TestGame(withServer: true, directory: folder.Path);
        next.Await(next.Container.Create<QuickStart>().RunAsync(PlayerStart.Beginner));
        next.Drive("pause 25");
        // The long pause gives a leftover lesson time to appear. None may, until the player goes
        // to the episodes himself.
        Assert.Null(next.Get<UITutorialPresenter>().Step);
        next.JumpTo(UIIndex.QuestEpisodeSelect);
        var player = new Beginner(next);
        player.PlayUntil(DoneTutorialAumraBoardEnd);
        // Compares the whole list in order: a repeated diary lesson would show up as an extra
        // entry, a lost one as a gap.
        Assert.Equal(["TrainingTab", "Training", "StoryTab"], player.Heard);
    }

    /// <summary>
    /// Interrupts two walks in different ways, the first by jumping to another screen and the
    /// second by closing the game.
    /// </summary>
    [Fact]
    public void A_walk_that_is_left_or_cut_off_leaves_its_feature_open_and_nobody_waiting()
    {
        using var folder = new TemporaryFolder();
        using (var game = new TestGame(withServer: true, directory: folder.Path))
        {
            var (player, locks) = (new Beginner(game), game.Get<FeatureLockService>());
            game.Await(game.Container.Create<QuickStart>().RunAsync(PlayerStart.Beginner));
            Clear(game, 1101, 1102, 1103);
            player.PlayUntil(() => player.Heard.Contains("Characters"));

            // Through a door that no frame shows.
            game.JumpTo(UIIndex.ShopTop);
            game.Drive("pause 35");
            // Neither may hold: a tutorial still marked as playing would keep the player waiting,
            // and a locked tab would cost him the feature.
            Assert.False(game.Get<UserInfo>().IsTutorialPlaying || locks.IsTrainingTabLocked());

            Clear(game, 1104, 1105);
            // Stops in the middle of the mission walk. The block ends here, and the game is closed
            // with the walk unfinished.
            player.PlayUntil(() => player.Heard.Contains("MissionButton"));
        }

        using var next = new TestGame(withServer: true, directory: folder.Path);
        next.Await(next.Container.Create<QuickStart>().RunAsync(PlayerStart.Beginner));
        next.Drive("pause 3");
        Assert.False(next.Get<FeatureLockService>().IsMissionLocked() || next.Get<UserInfo>().IsTutorialPlaying);
        Assert.Null(next.Get<UITutorialPresenter>().Step);

        static void Clear(TestGame game, params int[] chapters)
        {
            foreach (var chapter in chapters)
                game.Await(game.Container.Create<QuickBattle>().ClearAsync(210010000000 + chapter));
            game.JumpTo(UIIndex.Home);
        }
    }

    /// <summary>
    /// A case names the quest, the stage to begin in and the hint expected there.
    /// </summary>
    [Theory]
    [InlineData(1102, 1, "Fell")]
    [InlineData(1102, 2, "Practice.Step")]
    [InlineData(1102, 4, "Practice.Special")]
    [InlineData(1104, 2, "Practice.Back")]
    [InlineData(1104, 5, "Practice.Fire")]
    [InlineData(1105, 6, "Practice.Ring")]
    public void Places_that_want_what_the_opening_taught_say_so_until_the_quest_is_won(int chapter, int stage, string lesson)
    {
        using var game = new TestGame(withServer: true);
        game.Await(game.Container.Create<QuickStart>().RunAsync(PlayerStart.Beginner));
        // With the tutorials marked as read, a hint that appears comes from the place in the quest
        // and not from an unfinished opening.
        game.Await(game.Get<TutorialFlagManager>().ReadAllTutorial());
        var quick = game.Container.Create<QuickBattle>();
        // Clears what lies before the quest and leaves the quest itself unwon: for 1102 this is
        // 1101, for 1105 it is 1101 to 1104.
        for (var before = 1101; before < chapter; before++) game.Await(quick.ClearAsync(210010000000 + before));
        game.JumpTo(UIIndex.Home);
        // Stage and manual mode come before the quest, so they are in place when it begins.
        game.Drive($"set Stage {stage}", "set Auto MANUAL", $"set Quest {210010000000 + chapter}");
        game.Drive($"see UITutorial/Tutorial.{lesson} 60");
        if (lesson != "Practice.Skill") return;

        // Nobody is asked for what he can't pay.
        BattleManager.Instance!.CurrentPlayer!.Parameters.Current.StatusData.Mp = 0;
        BattleManager.Instance.CurrentPlayer.OnTapAction(new() { IsButtonAction = true });
        game.Drive($"gone UITutorial/Tutorial.{lesson} 10");
    }

    /// <summary>
    /// The two cases share the way to the wound and part after it: one player does what the lesson
    /// says, the other leaves the fight on automatic.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_is_hurt_with_items_in_the_bag_is_taught_to_use_one_unless_he_only_watches(bool answers)
    {
        using var game = new TestGame(withServer: true);
        game.Await(game.Container.Create<QuickStart>().RunAsync(PlayerStart.Beginner));
        var (player, tutorials) = (new Beginner(game), game.Get<TutorialRepository>());
        // The steps about packing items are marked as read, while DoneTutorialItemUse stays open
        // as the step under test.
        game.Await(tutorials.ReadAsync([(long)DoneTutorialItemStart, (long)DoneTutorialItemEdit]));
        // One item is enough for the lesson, and it must be in the party's bag before the battle
        // starts.
        var items = game.Await(game.Get<ItemRepository>().GetBattleItems())!.Select(item => item.MasterId).Take(1);
        var party = game.Get<PartyRepository>().Require(1);
        game.Await(game.Get<PartyDomainService>().SetBattleItemsAsync(party, [.. items]));

        game.Get<UserInfo>().currentQuestInfo.AutoMode = BattleAutoMode.AUTO;
        game.Await(game.Container.Create<QuickBattle>().StartAsync(210010001103, asksServer: false));
        Assert.True(game.World.StepUntil(() => BattleManager.Instance is { InQuest: true }, 3600));
        game.Drive("pause 2");
        // Nobody has been hurt by the test yet, so no lesson may be running. This makes the later
        // wait a real change.
        Assert.False(game.Get<UserInfo>().IsTutorialPlaying);

        // A lesson that is merely due keeps nobody from reading what his skills do.
        var ring = game.World.Scenes.All<UIBattleCockpitView>().Single().commandMenu;
        game.Drive("set Auto MANUAL", "keydown K", "pause 0.5", "keyup K");
        Assert.True(ring.isDetailsMode);
        game.Drive("key Escape", "set Auto AUTO");
        Assert.False(ring.isDetailsMode);
        // Halves the health of the second member, for example from 1000 to 500, so that the lesson
        // has somebody to heal.
        var hurt = BattleManager.Instance!.Party[1].ActiveMember.Ctrl!.Parameters;
        hurt.Current.StatusData.Hp = hurt.MaxHp / 2;
        if (answers)
        {
            Assert.True(game.World.StepUntil(() => game.Get<UserInfo>().IsTutorialPlaying, 7200), "Nobody is hurt");
            // As impatiently as anybody taps.
            for (var taps = 0; taps < 120 && !tutorials.IsRead(DoneTutorialItemUse); taps++)
            {
                // One action per round, with a short pause between. The loop gives up after 120
                // rounds, and the assert below then reports the unread step.
                player.Obey();
                game.Drive("pause 0.12");
            }
            // Take limits the check to the first two messages and their order, so what is heard
            // later does not matter.
            Assert.Equal(["ItemPage", "UseItem"], player.Heard.Take(2));
            Assert.True(tutorials.IsRead(DoneTutorialItemUse));
        }
        else
        {
            Assert.True(game.World.StepUntil(() => game.Get<UserInfo>().IsTutorialPlaying, 7200), "Nobody is hurt");
            // Who isn't there doesn't watch either.
            game.Drive("pause 1", "minimize", "pause 60", "restore", "key P", "gone UIBattleMenuModal");
            // A long pause in a minimized window must not count as watching, so the step is still
            // unread.
            Assert.False(tutorials.IsRead(DoneTutorialItemUse));
            // Back in the window, the lesson has to end without an answer and be marked as read,
            // or the automatic fight would stand still for good.
            Assert.True(game.World.StepUntil(() => tutorials.IsRead(DoneTutorialItemUse), 7200), "All stand still");
        }
        // Holds for both players: once the lesson is over, the enemies must move again.
        Assert.False(AIManager.Instance!.IsPauseEnemy);
    }

    /// <summary>
    /// The ids of the first party are filtered before they are counted, so Length is the number
    /// that remains and not the number of places.
    /// </summary>
    private static string[] Party(TestGame game) =>
        [.. game.Get<PartyRepository>().Require(1).FindCharacterIds().Where(id => id != "")];
}
