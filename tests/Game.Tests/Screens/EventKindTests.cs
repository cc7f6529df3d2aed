using Tarnel.Master;
using Tarnel.Tests.Battle;

namespace Tarnel.Tests.Screens;

/// <summary>Kinds of events that none of the shipped ones is of.</summary>
public sealed class EventKindTests
{
    private const long Fair = 210010004100;
    private const string Hints = "UIEnemyHintModal", Close = "key Escape";

    [Fact]
    public void A_boss_rush_gives_hints_and_only_its_last_stage_has_the_true_boss()
    {
        using var battle = FairAs(QuestEventType.BossRush);
        battle.Game.Drive("click hintButton", $"wait {Hints}", "pause 0.5", Close, $"gone {Hints}");
        battle.Game.Drive("tap 1430 620", "wait UIQuestSortiePrepView", "pause 1");
        battle.Game.Drive("click UIQuestSortiePrepView/hintButton", $"wait {Hints}", "pause 0.5", Close, $"gone {Hints}");
        Assert.Equal([true, false], Win(battle));
    }

    [Fact]
    public void A_break_event_is_played_as_any_other()
    {
        using var battle = FairAs(QuestEventType.Break);
        Assert.Equal([false, false], Win(battle));
    }

    private static TestBattle FairAs(QuestEventType type)
    {
        var battle = new TestBattle(TestGame.Veteran(edits: new()
        {
            ["MasterQuestEpisode"] = row =>
            {
                if (row["MasterQuestEpisodeId"] is Fair) row["EventType"] = type;
            },
        }));
        LuaScriptManager.Instance.BlockPlayAdventure = true;
        battle.Quest.Select(battle.Game.Get<Masters>().QuestEpisode.Require(Fair));
        battle.Game.JumpTo(UIIndex.QuestChapterSelect);
        return battle;
    }

    /// <summary>Goes through the result back to the event. Gives which of the stages had a false boss.</summary>
    private static bool[] Win(TestBattle battle)
    {
        var game = battle.Game;
        var isFake = new SortedDictionary<int, bool>();
        battle.Start(Fair + 3);
        battle.Until(() =>
        {
            if (battle.Step == "Playing")
            {
                isFake[battle.Quest.nextStageIndex] = battle.Quest.IsFakeBossStageInBossRushEvent;
                BattleSwitches.Do(BattleSwitches.Deed.DefeatEnemies);
            }
            return game.World.Scenes.All<UIQuestResultView>().Any(view => view.HasEntity && view.IsActive());
        }, "No result", 60 * 120);
        var view = game.World.Scenes.All<UIQuestResultView>().Single();
        for (var tap = 0; tap < 100 && !view.nextButton.Object.IsActive; tap++) game.Drive("tap 300 900", "pause 0.2");
        game.Drive("pause 0.5", "click UIQuestResultView/nextButton");
        game.WaitForScreen("OutGame");
        game.Drive("wait UIQuestSelectionView 30", "pause 1");
        battle.AssertNoErrors();
        return [.. isFake.Values];
    }
}
