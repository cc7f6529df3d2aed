using Tarnel.Tests.Battle;

namespace Tarnel.Tests.Scenario;

public sealed class QuestStoryTests
{
    private const long LastLamp = 210010001101, Reeds = 210010001103;
    private static readonly string[] Skip =
    [
        "wait UIAdvMenuView 60", "pause 1.5", Theatre.Menu, "click UIAdvMenuView/skipButton",
        "click UIAdvSkipDialog/skipButton", "gone UIAdvMenuView",
    ];

    [Fact]
    public void A_chapter_that_is_only_a_scene_is_cleared_by_it()
    {
        using var game = TestGame.StartedAtHome();

        game.Await(game.Container.Create<QuickBattle>().StartAsync(LastLamp, asksServer: false, withScenes: true));
        game.Drive(Skip);
        game.WaitForScreen("OutGame");

        Assert.True(game.Await(game.Get<QuestChapterRepository>().GetOrLoadAsync())![LastLamp].IsCleared);
    }

    [Fact]
    public void Who_gives_up_telling_the_server_of_it_is_asked_only_once_on_his_way_to_the_title()
    {
        using var game = TestGame.StartedAtHome();
        game.Await(game.Container.Create<QuickBattle>().StartAsync(LastLamp, asksServer: false, withScenes: true));
        game.Server!.Condition = ServerCondition.Stopped;
        game.Drive(Skip);
        game.Drive("wait UIGenericModal 30", "click UIGenericModal/negativeButton", "gone UIGenericModal");
        Assert.False(game.World.StepUntil(() => game.World.Scenes.All<UIGenericModal>().Any(), 240));
        game.WaitForScreen("Title");
    }

    [Fact]
    public void A_quest_plays_its_scenes_before_the_first_stage_on_the_way_and_after_the_last()
    {
        using var battle = new TestBattle();
        battle.LendParty(3, 80);

        battle.Game.Await(battle.Quick.StartAsync(TestBattle.Gloamwood, withScenes: true));
        battle.Game.Drive(Skip);
        battle.Reach("Playing");
        Assert.True(Assert.Single(battle.Game.Get<UserInfo>().questStoryLogList).isSkip);
        battle.Battle.AutoMode = battle.Quest.AutoMode = BattleAutoMode.AUTO;
        foreach (var scene in new[] { "main_01_05_path", "main_01_05_end" })
        {
            battle.Until(() => LuaScriptManager.Instance.IsLoadScript(scene), $"{scene} doesn't follow", 40_000);
            battle.Game.Drive(Skip);
        }

        battle.Game.Drive("wait UIQuestResultView 30");
        battle.AssertNoErrors();
    }

    [Fact]
    public void After_a_defeat_again_leads_into_the_fight_and_one_click_ends_a_scene_that_was_seen_before()
    {
        using var battle = new TestBattle();
        battle.Game.Await(battle.Quick.StartAsync(TestBattle.Gloamwood, withScenes: true));
        battle.Game.Drive(Skip);
        battle.Reach("Playing");
        BattleSwitches.Do(BattleSwitches.Deed.DefeatParty);
        battle.Game.Drive("wait UIBattleContinueConfirmModal 30", "click UIBattleContinueConfirmModal/retireButton",
            "see UIQuestResultView/retryButton/button 60", "click UIQuestResultView/retryButton/button");
        battle.Reach("Playing");

        battle.Leave();
        battle.Game.Await(battle.Quick.StartAsync(TestBattle.Gloamwood, withScenes: true));
        battle.Game.Drive(
            "wait UIAdvMenuView 60", "pause 1.5", "click UIAdvMenuView/skipButton", "gone UIAdvMenuView");
        battle.Reach("Playing");
        battle.AssertNoErrors();
    }

    [Fact]
    public void A_game_that_ends_in_the_last_scene_goes_on_there_and_its_quest_is_won()
    {
        const string Scene = "main_01_03_end";
        using var folder = new TemporaryFolder();
        using (var battle = new TestBattle(folder.Path))
        {
            battle.Game.Await(battle.Quick.StartAsync(Reeds, withScenes: true));
            battle.Game.Drive(Skip);
            battle.Reach("Playing");
            battle.Battle.AutoMode = battle.Quest.AutoMode = BattleAutoMode.AUTO;
            battle.Until(() => LuaScriptManager.Instance.IsLoadScript(Scene), "No scene follows", 40_000);
        }

        using var game = new TestGame(withServer: true, directory: folder.Path);
        game.Start();
        game.ReachTitle();
        game.Drive("click UITitleView/touchArea");
        Assert.True(game.World.StepUntil(() => LuaScriptManager.Instance.IsLoadScript(Scene), 3600));
        game.Drive(Skip);
        game.Drive("wait UIQuestResultView 30");
    }
}
