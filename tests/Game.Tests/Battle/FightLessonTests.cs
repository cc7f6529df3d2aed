/*
 * Plays battles through TestBattle and checks the lessons given in them: where their window lies,
 * what they do to the battle clock, and that they end with the fight. A test either waits until
 * the battle gives a lesson by itself or plays a script through TutorialBattleScripts, and reads
 * the label of the current step from Lesson. Until plays on while it polls a condition, and Drive
 * sends keys, clicks and window sizes. Each test gets its own instance of the class, so the battle
 * in _test is not shared between them.
 */
using Tarnel.Battle;
using Tarnel.Engine.Driving;

namespace Tarnel.Tests.Battle;

/// <summary>What is explained in the middle of a fight.</summary>
public sealed class FightLessonTests : IDisposable
{
    /// <summary>
    /// Not readonly, since one test disposes of this battle and puts another in its place; Dispose
    /// then clears away whichever is current.
    /// </summary>
    private TestBattle _test = new();

    private BattleManager Battle => _test.Battle;
    /// <summary>
    /// Null while the presenter shows no step, which the tests take as the sign that a lesson is
    /// over.
    /// </summary>
    private string? Lesson => _test.Game.Get<UITutorialPresenter>().Step?.Label;

    public void Dispose() => _test.Dispose();

    [Fact]
    public void Whoever_stands_back_is_told_what_is_left_to_him_and_again_where_he_is_beaten()
    {
        _test.LendParty(size: 3, level: 12);
        _test.Start(TestBattle.Gloamwood, mode: BattleAutoMode.SEMI_AUTO);
        Arena.Toughen(Battle.Members.Select(member => member.Ctrl!));
        _test.Until(() => Lesson == "Tutorial.Fell", "Nobody says it", 90 * 60);
        // Checked the moment the lesson shows: no enemy that has appeared is at 0 HP yet. Once the
        // lesson has gone the same pattern must be found, so it stays until somebody has fallen.
        Assert.DoesNotContain(Battle.Enemies, enemy => enemy is { StageEnemyData.IsAppeared: true, CurrentHp: 0 });

        // What the fight tells is read below it.
        BattleMessageEvent.Tell("BattleMassage.ShortOfMP");
        _test.Run(0.5f);
        // Both are live rects, not measurements, so the same two can be compared again after the
        // resizing and after the lesson has gone.
        var (bar, lesson) = (
            BattleCache.Instance.UiBattleCockpitView!.messageBar.rectTransform,
            _test.World.Scenes.All<UITutorial>().Single().messageContainer.windowRect);
        // World Y grows upwards, so a bar whose upper edge is under the lesson's lower edge
        // doesn't overlap it.
        Assert.True(TopOf(bar) < BottomOf(lesson), $"{TopOf(bar)} over {BottomOf(lesson)}");

        // In the smallest window it makes way for how the others fare.
        _test.Game.Drive("resize 960 540", "pause 0.3");
        Assert.True(TopOf(lesson) < BottomOf(new ObjectStage(_test.World).Find("UIBattleCockpitView/team2/status")!.Rect));
        _test.Game.Drive("resize 1920 1080", "pause 0.3");

        _test.Until(() =>
        {
            // Until calls this condition again and again, so it plays as well as checks: a press
            // on each 30th frame.
            if (_test.World.Frame % 30 == 0) Battle.CurrentPlayer!.OnTapAction(new() { IsButtonAction = true });
            return Lesson is null;
        }, "It stays");
        Assert.Contains(Battle.Enemies, enemy => enemy is { StageEnemyData.IsAppeared: true, CurrentHp: 0 });
        _test.Run(0.1f);
        // The reverse of the first comparison: with the lesson gone, the bar no longer keeps below
        // its place.
        Assert.True(TopOf(bar) > BottomOf(lesson));

        BattleSwitches.Do(BattleSwitches.Deed.DefeatParty);
        // The hint has to stand in the result view itself. The pause gives a separate hint modal
        // time to open, which the next check forbids.
        _test.Game.Drive("wait UIBattleContinueConfirmModal 20", "click retireButton",
            "see UIQuestResultView/hint 40", "contains UIQuestResultView/hint \"leave the last blows to you\"", "pause 3");
        Assert.Empty(_test.World.Scenes.All<UIBattleFailedHintModal>());
        _test.AssertNoErrors();
    }

    /// <summary>The smallest window has the least room beside them.</summary>
    [Theory]
    [InlineData(960, 540)]
    [InlineData(1920, 1080)]
    public void The_lesson_on_items_hides_no_word_about_the_item(int width, int height)
    {
        _test.LendParty(3, 12, 0, 1010001);
        _test.Start(mode: BattleAutoMode.SEMI_AUTO);
        _test.Game.Drive($"resize {width} {height}", "pause 0.3");
        // Not awaited, because the test itself must supply the keys and events while the script
        // runs.
        _test.Game.Get<TutorialBattleScripts>().PlayAsync("tutorial_item_use_battle", Battle.Object.Lifetime).Forget();
        // Label, key and event belong together: for ItemPage the test waits for Tutorial.ItemPage,
        // presses Tab and publishes tutorial_item_use_battle_item_switch_end.
        foreach (var (step, key, heard) in new[] { ("ItemPage", "Tab", "switch"), ("UseItem", "H", "select") })
        {
            _test.Until(() => Lesson == $"Tutorial.{step}", $"{step} isn't said");
            _test.Game.Drive("pause 0.5", $"key {key}", "pause 0.5");
            _test.Game.Get<TutorialEventBroker>().Publish($"tutorial_item_use_battle_item_{heard}_end");
        }
        _test.Until(() => Lesson == "Tutorial.ItemTarget", "Nobody is asked for");
        _test.Run(1);
        var stage = new ObjectStage(_test.World);
        var lesson = _test.World.Scenes.All<UITutorial>().Single().messageContainer.windowRect;
        foreach (var part in new[] { "pcSelection", "pcSelection/text" })
        {
            var words = stage.Find($"UIBattleCockpitView/{part}")!.Rect;
            // Only heights are compared, so the two may not share any height even side by side.
            // With words from 2 to 3, a lesson from 0 to 1.5 passes and one from 1 to 2.5 fails.
            Assert.True(
                TopOf(lesson) < BottomOf(words) || BottomOf(lesson) > TopOf(words),
                $"{BottomOf(lesson)} to {TopOf(lesson)} over {part}, {BottomOf(words)} to {TopOf(words)}");
        }
        // Making way for the words mustn't push the window out below the tutorial's own rect.
        Assert.True(BottomOf(lesson) > BottomOf(_test.World.Scenes.All<UITutorial>().Single().Object.Rect));
    }

    [Fact]
    public void Time_stands_while_a_lesson_holds_both_sides_and_its_reader_strikes_nobody()
    {
        _test.Start(mode: BattleAutoMode.SEMI_AUTO);
        var lesson = _test.Game.Get<TutorialBattleScripts>()
            .PlayAsync("tutorial_item_use_battle", Battle.Object.Lifetime);
        _test.Until(() => AIManager.Instance!.IsPauseEnemy, "It doesn't begin");
        var elapsed = Battle.ElapsedTime;
        _test.Run(3);
        // Three seconds have been played, yet the battle clock may have moved by no more than
        // 0.05.
        Assert.Equal(elapsed, Battle.ElapsedTime, 0.05f);
        // Ten presses 0.3 s apart take three seconds, of which the clock must gain more than one:
        // his own blows let time run although the lesson goes on.
        for (var i = 0; i < 10; i++)
        {
            Battle.CurrentPlayer!.OnTapAction(new() { IsButtonAction = true });
            _test.Run(0.3f);
        }
        Assert.True(Battle.ElapsedTime > elapsed + 1, "He strikes in no time");
        // Lets the last blow end, so that the next measurement starts from rest.
        _test.Run(2);
        elapsed = Battle.ElapsedTime;
        // Stopping the script must release the clock: two seconds played are then two seconds
        // elapsed, give or take 0.1.
        _test.Game.Get<TutorialScriptPlayer>().Stop();
        _test.Run(2);
        Assert.True(lesson.IsCompleted);
        Assert.Equal(elapsed + 2, Battle.ElapsedTime, 0.1f);
    }

    /// <summary>Also where its reader leaves the window, and finds the menu when he comes back.</summary>
    [Fact]
    public void The_clock_stands_while_a_lesson_waits_for_a_click()
    {
        _test.Start(mode: BattleAutoMode.SEMI_AUTO);
        Arena.Toughen(Battle.Members.Select(member => member.Ctrl!));
        var (scripts, presenter, read) = (_test.Game.Get<TutorialBattleScripts>(), _test.Game.Get<UITutorialPresenter>(), 0);
        foreach (var name in new[]
            {
                "exploration_quest_1_stage2", "exploration_quest_1_stage3", "exploration_quest_1_stage4", "exploration_quest_2",
                "exploration_quest_3", "exploration_quest_4", "practice_auto",
            })
        {
            var lesson = scripts.PlayAsync("tutorial_" + name, Battle.Object.Lifetime);
            // A script may have several steps. Each turn waits until it speaks or is finished,
            // takes the focus away and gives it back, then dismisses the step with Enter.
            while (true)
            {
                _test.Until(() => lesson.IsCompleted || presenter.Step is not null, $"{name} says nothing");
                if (lesson.IsCompleted) break;
                var elapsed = Battle.ElapsedTime;
                _test.World.App.HasFocus = false;
                _test.Game.Drive("wait UIBattleMenuModal 3", "key P", "gone UIBattleMenuModal", "pause 1");
                _test.World.App.HasFocus = true;
                // The name stands in both tuples only to show in a failure which script it was;
                // the times must match exactly.
                Assert.Equal((name, elapsed), (name, Battle.ElapsedTime));
                _test.Game.Drive("key Enter", "pause 0.3");
                read++;
            }
            Assert.False(BattleClocks.Root.Paused);
        }
        // Seven scripts make eight steps. Without this count, a script that finishes without a
        // word would pass unnoticed.
        Assert.Equal(8, read);
    }

    /// <summary>The menu still opens while the picture turns to what the lesson is about.</summary>
    [Fact]
    public void A_lesson_ends_with_a_fight_that_is_given_up_and_lets_go_of_the_clocks()
    {
        _test.Start(mode: BattleAutoMode.SEMI_AUTO);
        var lesson = _test.Game.Get<TutorialBattleScripts>()
            .PlayAsync("tutorial_exploration_quest_1_stage2", Battle.Object.Lifetime);
        _test.Until(() => BattleClocks.Root.Paused, "It doesn't begin");
        _test.Game.Drive("key P", "wait UIBattleMenuModal", "click UIBattleMenuModal/retiredButton",
            "click UIGenericModal/positiveButton", "pause 1.5");
        // Compared as one tuple, so that a failure shows the quest step, the script's end, the
        // label and the clocks together.
        Assert.Equal(("Failed", true, null, false), (_test.Step, lesson.IsCompleted, Lesson, BattleClocks.Root.Paused));
    }

    [Fact]
    public void A_lesson_ends_with_a_fight_that_was_won_in_another_way()
    {
        // This lesson needs a game that starts at home, where progress, stage and quest can be set
        // before the battle begins.
        _test.Dispose();
        _test = new(TestGame.StartedAtHome());
        _test.Game.Drive("set ClearedUpTo 210010001104", "pause 1");
        _test.Game.WaitForHome();
        _test.Game.Drive("set Auto MANUAL", "set Stage 6", $"set Quest {TestBattle.Gloamwood}");
        _test.Reach("Playing");
        _test.Until(() => Lesson == "Tutorial.Practice.Ring", "It isn't given");
        BattleSwitches.Do(BattleSwitches.Deed.DefeatEnemies);
        _test.Until(() => Lesson is null, "It stays", 6 * 60);
        // The lesson has to go while the battle is still being played, not merely because it was
        // left.
        Assert.Equal("Playing", _test.Step);
    }

    /// <summary>
    /// Max is the corner with the greatest local coordinates, hence the upper edge once it is
    /// turned into world space.
    /// </summary>
    private static float TopOf(RectTransform part) => part.ToWorld(new(part.LocalRect.Max, 0)).Y;
    private static float BottomOf(RectTransform part) => part.ToWorld(new(part.LocalRect.Min, 0)).Y;
}
