using Tarnel.Battle;

namespace Tarnel.Tests.Multi;

/// <summary>The story's last fight, of which the room's master runs the boss.</summary>
public sealed class CoopLastBossTests
{
    private const long LastQuest = 210010001305;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void His_parts_are_seen_in_every_window_whoever_leaves(bool masterLeaves)
    {
        using var coop = new CoopBattle(2, delay: 0.1);
        coop.Start(LastQuest, stage: 1);
        coop.Reach("Playing");
        coop.Rule(_ => AIManager.Instance!.IsPauseCharacter = true);
        coop.Games.In(0, () => Boss(0).Parameters.SetHpByRatio(0.85f));
        coop.Until(() => coop.Everyone.All(player => Lamps(player).Length == 3), "The lamps don't go out for all", 60 * 40);
        coop.Run(6);
        Assert.Equal(Lamps(0).Select(lamp => lamp.UniqueId), Lamps(1).Select(lamp => lamp.UniqueId));
        Assert.All(coop.Everyone, player => Assert.False(IsLit(player)));
        Assert.All(coop.Everyone, player => Assert.True(Boss(player).IsOutOfReach));

        var master = 0;
        if (masterLeaves)
        {
            coop.Games.RoadOf(0).Cut();
            coop.Until(() => coop.Games.In(1, () => Roomnet.IsMasterClient || !Roomnet.InRoom), "Nobody takes over");
            master = 1;
        }
        coop.Games.In(master, () =>
        {
            foreach (var lamp in Lamps(master))
                lamp.Ctrl!.AddDamage(new InstantDamage(lamp.CurrentHp, default) { IgnoreInvincible = true });
        });
        coop.Until(() => IsLit(1) && !Boss(1).IsOutOfReach, "The lamps don't burn again", 60 * 30);
        if (!masterLeaves) coop.Until(() => IsLit(0) && !Boss(0).IsOutOfReach, "They don't for the master");
        Assert.True(!coop.Errors.Any(), string.Join("\n", coop.Errors));

        EnemyUnitController Boss(int player) => coop.BattleOf(player).GetFirstPriorityBoss()!.Ctrl!;
        BattleEnemyData[] Lamps(int player) =>
            [.. coop.BattleOf(player).Enemies.Where(enemy => enemy is { IsActive: true, Data.Boss: false, CurrentHp: > 0 })];
        bool IsLit(int player) => coop.Games.In(player, () => World.Current.Scenes.All<AnsweringPlace>().Single().Object.FindDeep("years") is { ActiveSelf: true });
    }
}
