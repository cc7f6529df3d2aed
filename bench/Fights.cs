using System.Diagnostics;
using System.Numerics;
using Tarnel.Battle;
using Tarnel.Engine;
using Tarnel.Models;
using static Tarnel.Bench.BenchBattle;

namespace Tarnel.Bench;

/// <summary>What a logical frame of a crowded fight costs, and whether battles leave anything behind.</summary>
internal static class Fights
{
    private const long LowRoad = 210010001102, SootPuff = 10200000000012, FirstCreature = 5001001;
    private const int Enemies = 12, Bullets = 100, Frames = 600, Battles = 30;

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        using var world = new World();
        using var thread = world.OwnThread();
        using var rig = new BenchBattle(() => world.Step(draw: false));
        // Until the code is compiled at its best.
        Crowd(rig, Enemies);
        var (usual, fourfold) = (Crowd(rig, Enemies), Crowd(rig, 4 * Enemies));
        LeftAfter(rig, 10);
        var (before, after) = (LeftAfter(rig, Battles), LeftAfter(rig, Battles));
        return
        [
            ($"logical frame with six characters, {Enemies} enemies and {Bullets} bullets, ms", usual.Mean, 2),
            ("99 in 100 of them, ms", usual.Slow, 4),
            ("bytes that one allocates", usual.Bytes, 1024),
            ("four times the enemies against those", fourfold.Mean / usual.Mean, 6),
            ($"growth of the heap over {Battles} battles, KiB", (after.Heap - before.Heap) / 1024.0, 256),
            ("of the clocks", after.Clocks - before.Clocks, 0),
            ("of the listeners", after.Listeners - before.Listeners, 0),
        ];
    }

    /// <summary>Nobody falls, and every bullet that ends is replaced. Of several stretches, the calmest.</summary>
    private static (double Mean, double Slow, double Bytes) Crowd(BenchBattle rig, int enemies)
    {
        rig.Enter(LowRoad, level: 20, BattleAutoMode.AUTO, asksServer: false);
        var places = rig.Game.Resolve<UserInfo>().currentQuestInfo.QuestEnemies![0].stageEnemyDatas;
        places.Clear();
        places.AddRange(Enumerable.Range(0, enemies).Select(i => new StageEnemyData
        {
            enemyId = FirstCreature + i % 6 * 1000, level = 20, spawnPosition = new(i / 4 * 0.7f, 0, i % 4 - 1.5f),
        }));
        rig.ReachTheFight();
        UnitController[] units = [.. Fight.Members.Select(one => one.Ctrl!), .. Fight.Enemies.Select(one => one.Ctrl!)];
        foreach (var unit in units)
        {
            unit.Parameters.Origin.StatusData.Hp = unit.Parameters.Current.StatusData.Hp = 10_000_000;
        }
        // Until the pools have their size, which they get as each fighter uses all that he can.
        for (var i = 0; i < 9; i++) Stretch(rig);
        var stretches = Enumerable.Range(0, 4).Select(_ => Stretch(rig)).ToList();
        Leave(rig);
        return (stretches.Min(one => one.Mean), stretches.Min(one => one.Slow), stretches.Average(one => one.Bytes));
    }

    private static (double Mean, double Slow, double Bytes) Stretch(BenchBattle rig)
    {
        var (times, spawner) = (new double[Frames], BulletSpawner.Instance!);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var (frame, fired) = (0, 0); frame < Frames; frame++)
        {
            var start = Stopwatch.GetTimestamp();
            for (var flying = spawner.Bullets.Count; flying < Bullets; flying++, fired++)
            {
                var owner = Fight.Enemies[fired % Fight.Enemies.Count].Ctrl!;
                var place = owner.Position + new Vector3(0, 1, fired % 7 - 3);
                spawner.Spawn(SootPuff, owner, place, null, default)!.Shot(owner.DirectionVector);
            }
            rig.Run(1);
            times[frame] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        var bytes = GC.GetAllocatedBytesForCurrentThread() - before;
        Array.Sort(times);
        return (times.Average(), times[Frames * 99 / 100], (double)bytes / Frames);
    }

    /// <summary>Of the heap the least after any of them: the pools of buffers swell and shrink as they like.</summary>
    private static (long Heap, int Clocks, int Listeners) LeftAfter(BenchBattle rig, int battles)
    {
        var heap = long.MaxValue;
        for (var i = 0; i < battles; i++)
        {
            rig.Enter(LowRoad, level: 40, BattleAutoMode.AUTO, asksServer: false);
            rig.ReachTheFight();
            rig.Until(() => Fight.IsWin);
            Leave(rig);
            heap = Math.Min(heap, GC.GetTotalMemory(forceFullCollection: true));
        }
        return (heap, Count(World.Current.Clock), EventDispatcher.I.ListenerCount);
    }

    private static int Count(Clock clock) => 1 + clock.Children.Sum(Count);

    public static void Leave(BenchBattle rig)
    {
        World.Current.Messages.Publish(new OutGameTransition(UIIndex.Home));
        rig.Until(() => World.Current.Scenes.All<VkoUI.UIHomeView>().Any(view => view.Object.IsActive));
        rig.Run(180);
    }
}
