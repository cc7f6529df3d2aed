using Tarnel.Battle;

namespace Tarnel.Tests.Multi;

/// <summary>One battle on several machines.</summary>
public sealed class CoopBattleTests
{
    [Fact]
    public void Three_fight()
    {
        using var coop = new CoopBattle(3);
        coop.Start();
        coop.Reach("Playing");
        foreach (var player in coop.Everyone) coop.Games.In(player, () => BattleManager.Instance!.AutoMode = BattleAutoMode.AUTO);
        var lines = new List<string>();
        for (var i = 0; i < 12; i++)
        {
            coop.Run(4);
            lines.Add($"{i * 4} s\n{coop}");
            if (coop.StepOf(0) != "Playing") break;
        }
        coop.Run(10);
        lines.Add($"{coop}");
        File.WriteAllLines("/tmp/coop.txt", lines);
    }
}
