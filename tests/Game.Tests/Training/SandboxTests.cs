using Tarnel.Battle;
using Tarnel.Master;
using Tarnel.Tests.Battle;

namespace Tarnel.Tests.Training;

public sealed class SandboxTests
{
    [Theory]
    [InlineData("{ \"enemyId\": ")]
    [InlineData("null")]
    [InlineData("{ \"enemyId\": 7, \"characterIds\": [1] }")]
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

        // A fallen enemy ends nothing, and can be replaced.
        test.Game.Drive("click SandboxPanel/Rules", "click \"SandboxPanel/Enemy can't fall\"", "pause 0.1");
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
}
