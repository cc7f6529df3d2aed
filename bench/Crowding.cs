using Tarnel.Battle;
using Tarnel.Engine;
using Tarnel.Models;
using static Tarnel.Bench.BenchBattle;

namespace Tarnel.Bench;

/// <summary>For how much of a fight the player's companions can't be told from each other, or from whom they strike.</summary>
internal static class Crowding
{
    private const float Width = 0.7f;

    private static readonly long[] Chapters = [210010001102, 210010001103, 210010001105];

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        using var world = new World();
        using var thread = world.OwnThread();
        using var rig = new BenchBattle(() => world.Step(draw: false));
        var (frames, together, before) = (0, 0, 0);
        foreach (var chapter in Chapters)
        {
            rig.Enter(chapter, level: 12, BattleAutoMode.AUTO, asksServer: false);
            rig.ReachTheFight();
            for (var frame = 0; frame < 60 * 90; frame++)
            {
                rig.Run(1);
                if (BattleManager.Instance is not { InQuest: true, HasOpponents: true, Paused: false }) continue;
                CharacterUnitController[] companions =
                    [.. Fight.Party.Skip(1).Select(team => team.ActiveMember.Ctrl!).Where(one => one.IsAlive)];
                if (companions.Length < 2 || !Fight.Enemies.Exists(IsNear)) continue;
                frames++;
                if (Covers(companions[0], companions[1].Position.X, Width)) together++;
                if (companions.Any(one => Fight.Enemies.Exists(enemy => IsNear(enemy) && IsOver(one, enemy)))) before++;

                bool IsNear(BattleEnemyData enemy) => enemy is { CurrentHp: > 0, Ctrl.Object.IsActive: true }
                    && companions.Any(one => Math.Abs(one.Position.X - enemy.Ctrl.Position.X) < 4);
            }
            Fights.Leave(rig);
        }
        return
        [
            ("share of a fight in which two companions are more than half over one another", (double)together / frames, 0.12),
            ("in which one of them is so over an enemy", (double)before / frames, 0.35),
        ];
    }

    private static bool IsOver(CharacterUnitController one, BattleEnemyData enemy) =>
        enemy.Ctrl!.DamageTrigger?.Collider is { } body && Covers(one, body.Bounds.Center.X, 2 * body.Bounds.Extents.X);

    /// <summary>Whether more than half of a figure lies within a width of the picture.</summary>
    private static bool Covers(CharacterUnitController one, float x, float width) =>
        (width + Width) / 2 - Math.Abs(one.Position.X - x) > Width / 2;
}
