/*
 * Lets a world's real time run between Start and Lap and reads the log: 29 frames give 0.48
 * without colour, 30 give 0.50 in orange and 60 give 1.00 in red.
 */
namespace Tarnel.Tests.DevTools;

public sealed class DebugStopwatchTests
{
    [Theory]
    [InlineData(29, " 0.48\t 0.48\t")]
    [InlineData(30, "<color=orange> 0.50</color>")]
    [InlineData(60, "<color=red> 1.00</color>")]
    public void A_slow_lap_is_coloured_and_an_object_stands_for_its_type(int frames, string expected)
    {
        using var world = new World();
        using var log = Log.Capture();
        DebugStopwatch.Time = world.Streams.RealTime;

        DebugStopwatch.Start(this);
        for (var i = 0; i < frames; i++) world.Step();
        DebugStopwatch.Lap(nameof(DebugStopwatchTests), "loaded");
        DebugStopwatch.Stop(this);
        // A lap after Stop must write nothing, so the fourth line is still the one from Stop.
        DebugStopwatch.Lap(this, "too late");

        Assert.Equal(4, log.Lines.Count);
        Assert.Contains(expected, log.Lines[1].Text);
        Assert.EndsWith("\tDebugStopwatchTests\tloaded", log.Lines[1].Text);
        Assert.EndsWith("-- STOP --\n>> stop", log.Lines[3].Text);
    }
}
