/*
 * Sets off a rolling obstacle in a battle under way and checks that an enemy close to it is hurt
 * and knocked down but left alive, while one further aside keeps its HP.
 */
using System.Numerics;
using Tarnel.Battle;

namespace Tarnel.Tests.Battle;

public sealed class BoulderTests
{
    [Fact]
    public void It_throws_down_whom_it_meets_without_killing_him()
    {
        using var test = new TestBattle();
        test.LendParty(size: 3, level: 5, first: 1);
        test.Enter();
        // Must come before Reach, because the boulder is looked for in the scenes that are loaded
        // by then.
        foreach (var stage in test.Quest.QuestEnemies!) stage.field = "stages/fields/Samples";
        test.Quest.AutoMode = BattleAutoMode.MANUAL;
        test.Reach("Playing");
        var boulder = test.World.Scenes.All<RollingObstacleGimmick>().Single();
        var (met, spared) = (test.Battle.Enemies[0].Ctrl!, test.Battle.Enemies[1].Ctrl!);
        // Both enemies stand 2 away in x; 0.5 aside in z is hit, 4 aside is missed.
        met.SetPosition(boulder.Transform.Position + new Vector3(2, 0, 0.5f));
        spared.SetPosition(boulder.Transform.Position + new Vector3(2, 0, 4));
        met.Parameters.SetHpByRatio(0.1f);
        var (before, whole) = (met.Parameters.CurrentHp, spared.Parameters.CurrentHp);
        EventDispatcher.I.RaiseEvent(new BattleRollingGimmickEvent
        {
            RollingGimmickId = boulder.UniqueId, RollingState = (int)RollingObstacleGimmick.RollingState.Right,
        });
        test.Until(() => met.UnitState == UnitState.Down, "Nobody is thrown down");
        // Starting from a tenth of its HP, the enemy must lose at least 1 and keep at least 1.
        Assert.InRange(met.Parameters.CurrentHp, 1, before - 1);
        Assert.Equal(whole, spared.Parameters.CurrentHp);
    }
}
