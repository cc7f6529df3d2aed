/*
 * Measures a battle's display in two ways. Cockpit runs in a world without a window and takes the
 * loading time, the frames from a key to its effect, and the time and bytes that the cockpit
 * costs. Pictures opens a window for each graphic quality and sets the cost of a picture with the
 * fight's parts against one without them. Both drive the battle through a BenchBattle, and both
 * find the share of some parts by measuring, switching them off and measuring again, so the fight
 * is held by TimeControl in between.
 */
using System.Diagnostics;
using Tarnel.Battle;
using Tarnel.Engine;
using Tarnel.Engine.Figures;
using Tarnel.Engine.Input;
using Tarnel.Engine.Raylib;
using Tarnel.Engine.Ui;
using Tarnel.Master;
using Tarnel.Models;
using VkoUI;
using static Tarnel.Bench.BenchBattle;

namespace Tarnel.Bench;

/// <summary>What showing a battle costs, and how soon it answers.</summary>
internal static class BattleScreen
{
    /// <summary>Its first stage has the most kinds of enemies, on the stage with the most to draw.</summary>
    private const long Busiest = 210010001306;

    private const int Numbers = 50, Frames = 70, Moments = 5, Apart = 120;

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
        // Frames here aren't tied to the clock and may pass faster than a player would see them,
        // so the larger of real time and frames times FrameTime counts.
        var loading = Math.Max(Stopwatch.GetElapsedTime(start).TotalSeconds, frames * World.FrameTime);
        rig.ReachTheFight();
        var keys = new Keys();
        world.Input.Sources.Add(keys);
        var place = Fight.CurrentPlayer!.Position;
        keys.Next = [new(Key.D, IsDown: true)];
        // Until looks before it steps, so a walk that shows after a single step gives 1. The place
        // was noted before the key went down.
        var toWalk = rig.Until(() => Fight.CurrentPlayer.Position != place);
        keys.Next = [new(Key.D, IsDown: false)];
        // The strike is timed from rest; without this wait the end of the walk would be counted
        // with it.
        rig.Until(() => Fight.CurrentPlayer.IsIdle);
        keys.Next = [new(Key.J, IsDown: true), new(Key.J, IsDown: false)];
        var toStrike = rig.Until(() => Fight.CurrentPlayer.UnitState == UnitState.Attack);

        Fight.TimeControl(true);
        rig.Run(300);
        // Both are taken while the cockpit is still active. The lines below switch it off, and the
        // same two measurements are then repeated and subtracted, so this order must stay.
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
        // Members and enemies in one list, so that the numbers are spread over everyone in the
        // fight.
        UnitController[] units = [.. Fight.Members.Select(one => one.Ctrl!), .. Fight.Enemies.Select(one => one.Ctrl!)];
        for (var (frame, shown) = (1, 0); frame <= Frames; frame++)
        {
            // Spreads the numbers evenly by whole division: frame 1 allows 50 / 70 = 0, frame 2
            // allows 100 / 70 = 1, and frame 70 allows all 50.
            for (; shown < frame * Numbers / Frames; shown++)
            {
                // The units take turns, and the damage types run through 1 to 9.
                var (unit, type) = (units[shown % units.Length], (UIBattleConstant.DamageType)(shown % 9 + 1));
                UIBattleController.Instance!.PlayDamage(
                    unit.Object, new() { type = type, value = 900 + shown * 7 }, unit.Position);
            }
            world.Step();
        }
    }

    private static double StillBytes(BenchBattle rig)
    {
        // 210 frames pass first, so that what is left of earlier numbers doesn't count. The
        // counter knows just the current thread, so the steps have to run on this one.
        rig.Run(3 * Frames);
        var before = GC.GetAllocatedBytesForCurrentThread();
        rig.Run(Frames);
        return (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Frames;
    }

    private static List<(string, double, double)> Pictures()
    {
        if (!GameWindow.HasScreen) return [("pictures of a battle", Windowed.Skipped, 0)];
        List<(string, double, double)> figures = [];
        foreach (var quality in Enum.GetValues<GraphicQuality>())
        {
            var (moments, cutin) = PicturesOf(quality);
            // Sorted so that index 5 / 2 = 2, the third of five, is the median; one odd moment
            // can't move it far.
            var ratios = moments.Select(moment => moment.Busy / moment.Empty).Order().ToArray();
            Console.Error.WriteLine($"{quality}: {string.Join(", ", ratios.Select(ratio => $"{ratio:0.00}"))}");
            figures.Add((
                $"a picture of the busiest battle / its empty stage, {quality}, median of {Moments} moments",
                ratios[Moments / 2], 1.5));
            if (quality == GraphicQuality.Low)
            {
                figures.Add(("the cut-in of an element attack at Low / the empty stage", cutin, 1.5));
                figures.Add((
                    "such a picture at Low and 1280 x 720, ms on the clock",
                    moments.Select(moment => moment.OnTheClock).Order().ElementAt(Moments / 2), 50));
            }
        }
        return figures;
    }

    /// <summary>As a player has it who chose that quality before.</summary>
    private static (List<(double Busy, double Empty, double OnTheClock)> Moments, double Cutin) PicturesOf(
        GraphicQuality quality)
    {
        using var window = new GameWindow(new WindowOptions { VSync = false, Fast = true });
        using var thread = window.World.OwnThread();
        using var rig = new BenchBattle(() => window.World.Step(draw: false));
        // Set before the battle is entered, so that the battle loads with that quality.
        rig.Game.Resolve<GraphicSettingService>().SetQualityLevel(quality);
        rig.Enter(Busiest, level: 12, BattleAutoMode.AUTO);
        rig.ReachTheFight();
        List<(double, double, double)> moments = [];
        for (var moment = 0; moment < Moments; moment++)
        {
            rig.Run(Apart);
            // In the second moment alone, a charge is set off just before the fight is held, so
            // one of the five pictures has it.
            if (moment == 1) BattleSwitches.Do(BattleSwitches.Deed.Charge);
            Fight.TimeControl(true);
            var onTheClock = Timing.BestOf(8, () => window.ShowNext());
            var busy = Cost();
            // The array is needed: the query asks for enabled parts, so running it again after the
            // next line would find none of them to switch back on. Parts that were off before are
            // not in it and stay off.
            var fight = ShownOfTheFight(window.World).ToArray();
            foreach (var part in fight) part.Enabled = false;
            // This second Cost runs while the parts are disabled and gives the empty stage.
            moments.Add((busy, Cost(), onTheClock));
            foreach (var part in fight) part.Enabled = true;
            Fight.TimeControl(false);
        }
        // In some moments another cut-in is on, below which no stage is drawn.
        return (moments, Cutin() / moments.Select(moment => moment.Item2).Order().ElementAt(Moments / 2));

        // Its dearer half: the cards of those who give, or the sign of the element.
        double Cutin()
        {
            // At most three, and each character once, even if several members share an id.
            var givers = Fight.Members.DistinctBy(one => one.CharacterId).Take(3).ToArray();
            Fight.TimeControl(true);
            CutinManager.Instance!.PlayMagicSpecialCutin(
                [.. givers.Select(one => one.Data.AttributeType)], [.. givers.Select(one => one.CharacterId)],
                AttributeType.Fire, null, null);
            // Looks at the cut-in twice, 25 and 65 frames after its start, and the dearer look
            // counts.
            rig.Run(25);
            var cards = Cost();
            rig.Run(40);
            return Math.Max(cards, Cost());
        }

        double Cost() => Timing.LeastProcessorTime(8, () => window.ShowNext());
    }

    /// <summary>
    /// Takes what can be seen at or below the roots of the fight. One root may lie below another,
    /// hence Distinct.
    /// </summary>
    private static IEnumerable<Component> ShownOfTheFight(World world) => world.Scenes.All<Component>()
        .Where(part => part is UnitController or BattleHudView or UIBattleController or VfxManager)
        .SelectMany(part => part.Object.GetBelow<Component>())
        .Where(part => part is Visible or Graphic && part.Enabled)
        .Distinct();

    private sealed class Keys : IInputSource
    {
        public KeySample[] Next { get; set; } = [];

        /// <summary>
        /// Hands each sample over once: Next is emptied after reading, so a press isn't repeated in
        /// later frames. A key stays down until a sample with IsDown false is given.
        /// </summary>
        public void Read(InputFrame into)
        {
            into.Keys.AddRange(Next);
            Next = [];
        }
    }
}
