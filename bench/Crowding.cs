using Tarnel.Battle;
using Tarnel.Engine;
using Tarnel.Models;
using Tarnel.Tests.Battle;
using static Tarnel.Bench.BenchBattle;

namespace Tarnel.Bench;

/// <summary>For how much of a fight the player's companions can't be told from each other, or from whom they strike.</summary>
internal static class Crowding
{
    private const float Width = 0.7f;

    private static readonly long[] Chapters = [210010001102, 210010001103, 210010001105];

    /// <summary>They end at the Gloamhart, Old Drowse and the Frozen Hart.</summary>
    private static readonly long[] Bosses = [210010001105, 210010001205, 210010001302];

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        using var world = new World();
        using var thread = world.OwnThread();
        using var rig = new BenchBattle(() => world.Step(draw: false));
        return
        [
            .. Watch(rig, Chapters, BattleAutoMode.AUTO, "on auto"),
            .. Watch(rig, Chapters, BattleAutoMode.SEMI_AUTO, "by hand"),
            .. Watch(rig, Bosses, BattleAutoMode.SEMI_AUTO, "with a large boss"),
        ];
    }

    private static IEnumerable<(string Name, double Value, double Bound)> Watch(
        BenchBattle rig, long[] chapters, BattleAutoMode mode, string way)
    {
        var (frames, together, before, player) = (0, 0, 0, new GoodPlayer());
        foreach (var chapter in chapters)
        {
            rig.Enter(chapter, level: 12, mode, asksServer: false);
            if (chapters == Bosses) BattleSight.GoToTheBoss(rig);
            else rig.ReachTheFight();
            for (var frame = 0; frame < 60 * 90; frame++)
            {
                rig.Run(1);
                if (BattleManager.Instance is not { InQuest: true, Paused: false } battle) continue;
                // On the way to the next stage he walks by himself.
                var now = battle.HasOpponents ? mode : BattleAutoMode.AUTO;
                if (battle.AutoMode != now) battle.AutoMode = now;
                if (!battle.HasOpponents) continue;
                if (now == BattleAutoMode.SEMI_AUTO) player.Play(battle);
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
            ($"share of a fight {way} in which two companions are more than half over one another",
                (double)together / frames, 0.12),
            ("in which one of them is so over an enemy", (double)before / frames, 0.35),
        ];
    }

    private static bool IsOver(CharacterUnitController one, BattleEnemyData enemy) =>
        enemy.Ctrl!.DamageTrigger?.Collider is { } body && Covers(one, body.Bounds.Center.X, 2 * body.Bounds.Extents.X);

    /// <summary>Whether more than half of a figure lies within a width of the picture.</summary>
    private static bool Covers(CharacterUnitController one, float x, float width) =>
        (width + Width) / 2 - Math.Abs(one.Position.X - x) > Width / 2;
}
