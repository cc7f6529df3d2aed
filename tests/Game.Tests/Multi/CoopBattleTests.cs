using System.Numerics;
using Tarnel.Battle;

namespace Tarnel.Tests.Multi;

/// <summary>One battle on several machines.</summary>
public sealed class CoopBattleTests
{
    [Theory]
    [InlineData(3)]
    [InlineData(6)]
    public void All_fight_the_same_enemies_to_the_same_end(int players)
    {
        using var coop = new CoopBattle(players, delay: 0.075, jitter: 0.05);
        coop.Start();
        coop.Reach("Playing");
        coop.Fight();
        var full = coop.EnemyHpOf(0).Sum();
        coop.Until(() => coop.EnemyHpOf(0).Sum() < full / 2, "Nobody is hurt");

        coop.Halt();
        coop.Run(2);
        foreach (var player in coop.Everyone)
        {
            Assert.Equal(coop.EnemyHpOf(0), coop.EnemyHpOf(player));
            foreach (var (there, here) in coop.PlacesOf(0).Zip(coop.PlacesOf(player)))
                Assert.True(Vector3.Distance(there, here) < 0.5f, $"{there} there, {here} here: {coop}");
        }

        coop.Fight();
        coop.Reach("Clear", 60 * 120);
        foreach (var player in coop.Everyone)
            coop.Games.In(player, () => Assert.Equal((true, 0), (BattleManager.Instance!.BattleResultData.IsCleared, 0)));
        Assert.Empty(coop.Errors);
    }
}
