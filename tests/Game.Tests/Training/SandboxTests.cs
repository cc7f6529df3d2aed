using Tarnel.Battle;
using Tarnel.Master;
using Tarnel.Tests.Battle;

namespace Tarnel.Tests.Training;

public sealed class SandboxTests
{
    [Theory]
    [InlineData("{ \"enemyId\": ")]
    [InlineData("null")]
    [InlineData("{ \"enemyId\": 7, \"characterIds\": [] }")]
    [InlineData("{ \"enemyId\": 7, \"characterIds\": null }")]
    public void A_damaged_file_gives_the_defaults(string text)
    {
        var path = Path.GetTempFileName();
        File.WriteAllText(path, text);
        var config = TrainingModeConfiguration.Load(path);
        File.Delete(path);
        Assert.Equal((3, Arena.Hushling), (config.characterIds.Length, config.enemyId));
    }

    [Fact]
    public void Its_rules_hold_through_replacements_and_are_kept_but_do_not_outlast_it()
    {
        using var test = new TestBattle();
        var path = TrainingModeConfiguration.GetPath(test.Game.Get<GameHost>().DataDirectory);
        TrainingModeConfiguration.Save(path, [600210203001, 600210204001, 600210205001], Arena.Mossback, enemyLevel: 4);
        var visit = test.Game.Container.Create<TrainingSandbox>().RunAsync();
        test.Reach("Playing");
        test.Run(1);
        var (battle, mode) = (test.Battle, test.World.Scenes.All<TrainingMode>().Single());
        Assert.Equal((600210203001, 4), (battle.CurrentPlayerData!.CharacterId, battle.Enemies[0].Ctrl!.Level));

        // One that fails leaves the battle running.
        test.Game.Await(mode.LoadEnemyAsync(enemyId: 42, level: 1));
        Assert.False(BattleClocks.Root.Paused);
        test.Game.Await(mode.LoadEnemyAsync(Arena.Gloamhart, level: 0));
        test.Game.Await(mode.ChangePlayer(1, test.Game.Get<Masters>().Character.Require(600210201001)));
        battle.CurrentPlayer!.Parameters.OnUseMp(10);
        battle.Items[0].Count = 0;
        BattleSwitches.Do(BattleSwitches.Deed.DefeatEnemies);
        test.Run(2);
        Assert.Equal((Arena.Gloamhart, 1), (battle.Enemies[0].Ctrl!.EnemyId, battle.Enemies[0].CurrentHp));
        Assert.Equal(battle.CurrentPlayerData.OriginMp, battle.CurrentPlayerData.CurrentMp);
        Assert.True(battle.Items[0].Count > 0 && battle.CanSpecial(battle.CurrentPlayer.Object));

        // Nobody has written a template for his gloves.
        test.Game.Drive("click SandboxPanel/Rules", "click \"SandboxPanel/Weapon templates\"", "pause 0.1");
        test.Game.Await(mode.ChangePlayer(1, test.Game.Get<Masters>().Character.Require(600210204001)));
        Assert.Equal(600210201001, battle.CurrentPlayerData.CharacterId);

        // A fallen enemy ends nothing, and can be replaced.
        test.Game.Drive("click \"SandboxPanel/Enemy can't fall\"", "pause 0.1");
        BattleSwitches.Do(BattleSwitches.Deed.DefeatEnemies);
        test.Run(5);
        Assert.Equal((0, "Playing"), (battle.Enemies[0].CurrentHp, test.Step));
        test.Game.Await(mode.LoadEnemyAsync(Arena.Hushling, level: 2));
        Assert.True(battle.Enemies[0].CurrentHp > 0);

        test.Leave();
        test.Game.Await(visit);
        var stored = TrainingModeConfiguration.Load(path);
        Assert.Equal((false, Arena.Mossback), (stored.enemyUndead, stored.enemyId));
        Assert.Equal(VkoUI.UIBattleConstant.GameMode.SINGLE, test.Quest.gameMode);
        Assert.False(CutinManager.DisableCutinManager);
        test.AssertNoErrors();
    }

    [Fact]
    public void The_title_leads_to_it_without_a_server()
    {
        using var test = new TestBattle(TestGame.AtTitle());
        test.Game.Server!.Condition = ServerCondition.Stopped;
        test.World.Overlay.Listen();
        test.Game.Drive("key F1", "click Overlay/Title", "click \"Overlay/Sandbox without a server\"",
            "wait SandboxPanel 60", "click SandboxPanel/Leave", "wait UIHomeView 60");
        test.AssertNoErrors();
    }

    [Fact]
    public void The_gallery_gives_way_to_it()
    {
        using var test = new TestBattle(new TestGame(withServer: true));
        test.Game.Get<GameStarter>().Prepare();
        Engine.Gallery.GalleryView.Open("WaysOutPage", sources: GamePage.SourceFor(test.Game.Container));
        test.Game.Drive("wait WaysOutPage 30", "click WaysOutPage/Sandbox", "gone GalleryView",
            "wait SandboxPanel 120");
        test.AssertNoErrors();
    }

    [Fact]
    public void It_opens_on_the_stage_that_was_chosen()
    {
        var stages = Directory.GetFiles(Path.Combine(ContentFolder.OfProgram().Paths[0], "stages"))
            .Select(Path.GetFileNameWithoutExtension).Distinct().Order(StringComparer.Ordinal).ToList();
        using var test = new TestBattle();
        test.Game.Get<TrainingSandbox>().ChooseScene();
        test.Game.Drive("wait UISelectSceneView",
            $"click scenes/cell{stages.IndexOf("Battle_Emberlane")}/origin", "wait SandboxPanel 120");
        Assert.Equal("Battle_Emberlane", test.World.Scenes.Active.Name);

        DebugEnemyActionGui.CreateInstance();
        test.Game.Drive("pause 0.1", "press 100 30", "drag 300 130", "release", "pause 0.1");
        Assert.Equal((200, 100), (DebugEnemyActionGui.Instance!.WindowRect.X, DebugEnemyActionGui.Instance.WindowRect.Y));
        test.AssertNoErrors();
    }

    [Fact]
    public void Every_switch_of_the_panel_does_what_it_says()
    {
        using var test = new TestBattle();
        var visit = test.Game.Container.Create<TrainingSandbox>().RunAsync();
        test.Reach("Playing");
        test.Run(1);
        var (battle, ais) = (test.Battle, AIManager.Instance!);
        var (camera, enemy) = (VirtualCameraManager.Instance!, test.Battle.Enemies[0].Ctrl!);
        Click("Rules", "PartyAI", "EnemyAI", "Field mode", "Endless charge", "Endless element attacks",
            "Endless items", "Endless skills");
        Assert.Equal((false, false), (ais.IsPauseCharacter, ais.IsPauseEnemy));
        Assert.All(battle.Members, one => Assert.Equal(CharacterUnitController.Mode.Normal, one.Ctrl!.CurrentMode));
        Click("PartyAI", "EnemyAI", "Field mode");
        Assert.Equal((true, true), (ais.IsPauseCharacter, ais.IsPauseEnemy));
        test.Run(4);
        battle.CurrentPlayer!.Parameters.OnUseMp(10);
        battle.Items[0].Count = 0;
        test.Run(1);
        Assert.Equal(0, battle.Items[0].Count);
        Assert.True(battle.CurrentPlayerData!.CurrentMp < battle.CurrentPlayerData.OriginMp);

        Click("View", "Cut-ins", "Hide the cockpit", "Low spec", "Statuses", "Free camera");
        Assert.False(CutinManager.DisableCutinManager);
        Assert.True(DebugUnitState.AreShown);
        Assert.Equal(VirtualCameraManager.CameraMode.Free, camera.Mode);
        Assert.All(test.World.Scenes.All<FieldVFXQualityChanger>(), stage => Assert.True(stage.IsEnableLowSpecMode));
        test.Run(1);
        Assert.False(BattleCache.Instance.UiBattleCockpitView!.Object.IsActive);
        Click("Hide the cockpit");
        test.Run(1);
        Assert.True(BattleCache.Instance.UiBattleCockpitView!.Object.IsActive);

        var side = enemy.Direction;
        Click("Flip (E)");
        Assert.NotEqual(side, enemy.Direction);
        enemy.SetPosition(enemy.Position + System.Numerics.Vector3.UnitX);
        Click("Reset (R)");
        Assert.Equal(TrainingSandbox.EnemyPlace.X, enemy.Position.X, 0.1f);
        Click("Rules", "Kill allies");
        test.Run(3);
        Assert.Equal([false, true, true], battle.Party.OrderBy(team => team.SlotId).Select(team => team.Main.IsDead));
        // Their partners fall too; who has fallen can be set up anew.
        Click("Kill allies");
        test.Run(3);
        var fallen = battle.FindBattleTeamData(2)!;
        Assert.True(fallen.IsTeamDead);
        test.Game.Await(test.World.Scenes.All<TrainingMode>().Single().ChangePlayer(
            2, test.Game.Get<Masters>().Character.Require(fallen.ActiveMember.CharacterId)));
        test.Run(2);
        Assert.True(fallen is { IsTeamDead: false, ActiveMember.Ctrl.IsAlive: true });

        var time = test.World.Scenes.All<UIBattleCockpitGameStatusView>().First().entity.timer;
        var before = time.text;
        test.Run(2.5f);
        Assert.True(string.CompareOrdinal(before, time.text) < 0, $"{before} is followed by {time.text}");

        Click("Moves", "EnemyAnim", "option1", "Play again", "Units", "Keep this line-up", "Actions");
        test.Game.Drive("gone \"SandboxPanel/Kill allies\"");
        Click("Sandbox");
        test.Game.Drive("gone SandboxPanel/Units");
        Click("Leave");
        test.Game.Await(visit);
        test.AssertNoErrors();

        void Click(params string[] names)
        {
            foreach (var name in names) test.Game.Drive($"click \"SandboxPanel/{name}\"", "pause 0.1");
        }
    }
}
