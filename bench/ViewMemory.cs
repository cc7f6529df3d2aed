/*
 * Opens and closes gallery pages in turn and compares the heap after a warm-up with the heap after
 * five times as many frames. HeapAfter does the same work for both readings, so what remains
 * between them is growth.
 */
using System.Numerics;
using Tarnel.Engine;
using Tarnel.Engine.Gallery;
using Tarnel.Engine.Input;

namespace Tarnel.Bench;

/// <summary>
/// Whether anything stays behind when views with texts, clips, tweens, routines and streams come and go.
/// </summary>
internal static class ViewMemory
{
    private const int Frames = 100_000;
    private const int FramesAView = 50;

    private static readonly string[] Views = ["ControlsPage", "ClipsPage", "TweensPage", "ClocksPage", "GraphsPage"];

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        using var world = new World();
        using var thread = world.OwnThread();
        using var host = PageHost.OnOwnCanvas(PageSource.OfEngine());
        // Pages are picked by name, and at least one must be found, since their number is a
        // divisor below.
        var views = PageCatalog.Find(typeof(World).Assembly).Where(page => Views.Contains(page.Name)).ToArray();
        var input = new ScriptedInput();
        world.Input.Sources.Add(input);

        // Until buffers and the atlas of glyphs have their size.
        var before = HeapAfter(Frames / 5);
        // The warm-up is 20,000 frames or 400 openings, the measured part 100,000 frames or 2,000
        // openings.
        yield return ($"growth of the heap over {Frames} frames of opening and closing views, KiB",
            (HeapAfter(Frames) - before) / 1024.0, 64);

        long HeapAfter(int frames)
        {
            for (var i = 0; i < frames / FramesAView; i++)
            {
                // The opening isn't awaited: it goes on during the 50 steps that follow.
                host.Open(views[i % views.Length]).Forget();
                input.Tap(new Vector2(540, 770));
                for (var frame = 0; frame < FramesAView; frame++) world.Step();
            }
            host.Dispose();
            // One more frame runs before the forced collection, so that the reading comes after
            // the last page is closed.
            world.Step();
            return GC.GetTotalMemory(forceFullCollection: true);
        }
    }
}
