/*
 * Draws timings and memory figures from the world's statistics, and writes what its slider, toggle
 * and button answer straight back to the clock.
 */
namespace Tarnel.Engine.Overlays;

/// <summary>Where the time of a frame goes, and how fast the game's clock runs.</summary>
internal sealed class FramesPage(World world)
{
    private const float Budget = World.FrameTime * 1000;
    private const int Averaged = 30;

    public void Draw(Gui gui)
    {
        var stats = world.Stats;
        var interval = Mean(stats.Intervals);
        // 20 ms reads as 1000 / 20 = 50 a second; the test also keeps an interval of 0 out of the
        // division.
        gui.Value("Between pictures", interval > 0 ? $"{interval:0.0} ms, {1000 / interval:0} a second" : "no window");
        gui.Graph(stats.Intervals, Budget * 4, Budget * 1.2f);
        gui.Value("Stepping and drawing", $"{Mean(stats.Work):0.00} ms");
        gui.Graph(stats.Work, Budget * 2, Budget);

        gui.Heading("Phases");
        foreach (var phase in Enum.GetValues<FramePhase>())
            gui.Value($"{phase}", $"{stats.Phases[(int)phase]:0.00} ms");

        gui.Heading("Memory and time");
        gui.Value("Managed heap", $"{GC.GetTotalMemory(false) >> 20} MiB, {GC.CollectionCount(0)} collections");
        // The slider answers the value it was given unless it was moved, so storing it each frame
        // changes nothing by itself.
        world.Clock.Scale = gui.Slider("Speed of the game", world.Clock.Scale, 0, 4);
        using var row = gui.Row();
        world.Clock.Paused = gui.Toggle("Paused", world.Clock.Paused);
        if (gui.Button("Normal speed")) world.Clock.Scale = 1;
    }

    /// <summary>
    /// Averages the last 30 values only, and needs at least that many, for the range throws on a
    /// shorter span.
    /// </summary>
    private static float Mean(ReadOnlySpan<float> values)
    {
        var sum = 0f;
        foreach (var value in values[^Averaged..]) sum += value;
        return sum / Averaged;
    }
}
