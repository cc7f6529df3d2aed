using System.Diagnostics;
using Tarnel.Battle;
using Tarnel.Engine;
using Tarnel.Engine.Input;
using Tarnel.Engine.Raylib;
using Tarnel.Models;
using VkoUI;
using static Tarnel.Bench.BenchBattle;

namespace Tarnel.Bench;

/// <summary>What showing a battle costs, and how soon it answers.</summary>
internal static class BattleScreen
{
    /// <summary>Its first stage has the most kinds of enemies, on the stage with the most to draw.</summary>
    private const long Busiest = 210010001306;

    private const int Numbers = 50, Frames = 70;

    public static IEnumerable<(string Name, double Value, double Bound)> Run() => [.. Cockpit(), .. Pictures()];

    private static List<(string, double, double)> Cockpit()
    {
        using var world = new World();
        using var thread = world.OwnThread();
        using var rig = new BenchBattle(() => world.Step());
        rig.Enter(Busiest, level: 20, BattleAutoMode.MANUAL);
        var start = Stopwatch.GetTimestamp();
        var frames =
            rig.Until(() => world.Scenes.All<UIBattleSequenceTitleOverlayView>().Any(title => title.HasEntity));
        var loading = Math.Max(Stopwatch.GetElapsedTime(start).TotalSeconds, frames * World.FrameTime);
        rig.ReachTheFight();
        var keys = new Keys();
        world.Input.Sources.Add(keys);
        var place = Fight.CurrentPlayer!.Position;
        keys.Next = [new(Key.D, IsDown: true)];
        var toWalk = rig.Until(() => Fight.CurrentPlayer.Position != place);
        keys.Next = [new(Key.D, IsDown: false)];
        rig.Until(() => Fight.CurrentPlayer.IsIdle);
        keys.Next = [new(Key.J, IsDown: true), new(Key.J, IsDown: false)];
        var toStrike = rig.Until(() => Fight.CurrentPlayer.UnitState == UnitState.Attack);

        Fight.TimeControl(true);
        rig.Run(300);
        var (busy, bytes) = (Timing.BestOf(12, () => ShowNumbers(world)), StillBytes(rig));
        foreach (var view in world.Scenes.All<BattleHudView>().ToArray()) view.Object.ActiveSelf = false;
        UIBattleController.Instance!.Object.ActiveSelf = false;
        return
        [
            ("from the server's answer to the stage's title, s", loading, 1.5),
            ("from a key to the first step, frames", toWalk, 2),
            ("from a key to the start of a blow, frames", toStrike, 2),
            ($"cockpit, gauges and {Numbers} numbers, ms a frame",
                (busy - Timing.BestOf(12, () => rig.Run(Frames))) / Frames, 0.5),
            ("bytes that they allocate a frame while nothing changes", Math.Max(0, bytes - StillBytes(rig)), 0),
        ];
    }

    /// <summary>A number lasts about as many frames as are run, so that so many are always shown.</summary>
    private static void ShowNumbers(World world)
    {
        UnitController[] units = [.. Fight.Members.Select(one => one.Ctrl!), .. Fight.Enemies.Select(one => one.Ctrl!)];
        for (var (frame, shown) = (1, 0); frame <= Frames; frame++)
        {
            for (; shown < frame * Numbers / Frames; shown++)
            {
                var (unit, type) = (units[shown % units.Length], (UIBattleConstant.DamageType)(shown % 9 + 1));
                UIBattleController.Instance!.PlayDamage(
                    unit.Object, new() { type = type, value = 900 + shown * 7 }, unit.Position);
            }
            world.Step();
        }
    }

    private static double StillBytes(BenchBattle rig)
    {
        rig.Run(3 * Frames);
        var before = GC.GetAllocatedBytesForCurrentThread();
        rig.Run(Frames);
        return (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Frames;
    }

    private static List<(string, double, double)> Pictures()
    {
        if (!GameWindow.HasScreen) return [("pictures of a battle", Windowed.Skipped, 0)];
        using var window = new GameWindow(new WindowOptions { VSync = false, Fast = true });
        using var thread = window.World.OwnThread();
        using var rig = new BenchBattle(() => window.World.Step(draw: false));
        rig.Enter(Busiest, level: 12, BattleAutoMode.AUTO);
        rig.ReachTheFight();
        rig.Run(150);
        BattleSwitches.Do(BattleSwitches.Deed.Charge);
        rig.Run(60);
        Fight.TimeControl(true);
        var modes = Enum.GetValues<DeviceSetting.GraphicsMode>();
        var busy = modes.Select(Cost).ToArray();
        DeviceSetting.SetGraphicsMode(DeviceSetting.GraphicsMode.Low);
        var lowest = Timing.BestOf(30, () => window.ShowNext());

        foreach (var part in window.World.Scenes.All<Component>().ToArray())
        {
            if (part is UnitController or BattleHudView or UIBattleController or VfxManager)
                part.Object.ActiveSelf = false;
        }
        return
        [
            .. modes.Select(
                (mode, i) => ($"a picture of the busiest battle / its empty stage, {mode}", busy[i] / Cost(mode), 1.5)),
            ("that picture at Low and 1280 x 720, ms on the clock", lowest, 50),
        ];

        double Cost(DeviceSetting.GraphicsMode mode)
        {
            DeviceSetting.SetGraphicsMode(mode);
            return Timing.LeastProcessorTime(12, () => window.ShowNext());
        }
    }

    private sealed class Keys : IInputSource
    {
        public KeySample[] Next { get; set; } = [];

        public void Read(InputFrame into)
        {
            into.Keys.AddRange(Next);
            Next = [];
        }
    }
}
