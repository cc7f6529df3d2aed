/*
 * Drives the frame-rate and memory trackers through a test game and reads back what they leave:
 * lines in the captured log, and JSON in the preferences. Show feeds made-up frame times to the
 * world's statistics and then steps it, so the figures expected don't hang on the speed of the
 * machine.
 */
using System.Text.Json;

namespace Tarnel.Tests.DevTools;

public sealed class TrackerTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly Log.LogCapture _log = Log.Capture();

    public void Dispose()
    {
        _log.Dispose();
        _game.Dispose();
    }

    private string[] Lines => [.. _log.Lines.Select(line => line.Text)];

    [Fact]
    public void A_slow_picture_is_logged_at_once_and_counts_in_its_second()
    {
        LoggerManager.SetEnabled(LogCategory.FPS, true);
        FPSTracker.Start("boss");

        Show(0.25, frames: 4);
        // The summary averages the four samples, not the frames: (0.25 + 3 × 0.02) / 4 = 0.0775
        // seconds, and (4 + 3 × 50) / 4 = 38.5 frames a second, cut to 38.
        for (var i = 0; i < 3; i++) Show(0.02, frames: 20);
        FPSTracker.Stop();
        Show(0.5, frames: 120);

        Assert.Collection(Lines,
            spike => Assert.Matches(@"1\t 0\.25000\t4\t 2\.00000\t 1\.00000(\t *\d+){4}\tboss$", spike),
            summary => Assert.Contains("\t 0.07750\t38\t", summary),
            dump => Assert.Matches("#### FPS Log boss ####</color></b>\n.*0.25000.*\n.*0.07750.*\n$", dump));
    }

    [Fact]
    public void Samples_of_memory_go_on_from_those_stored_and_survive_a_damaged_store()
    {
        // JSON that breaks off inside its list must not keep the tracker from starting.
        _game.Preferences.SetString(MemoryTracker.MemoryTrackerKey, "{ \"Items\": [");
        MemoryTracker.Start();
        _game.World.App.WarnOfLowMemory();
        Show(1, frames: 35 * 60);
        MemoryTracker.Stop();
        MemoryTracker.Start();
        Show(1, frames: 30 * 60);

        var items = JsonElement.Parse(_game.Preferences.GetString(MemoryTracker.MemoryTrackerKey)).GetProperty("Items");
        Assert.Equal(61, items.GetArrayLength());
        Assert.True(items[0].GetProperty("LowMemory").GetBoolean());
        Assert.Equal(11, items[1].EnumerateObject().Count());
    }

    private void Show(double seconds, int frames)
    {
        _game.World.Stats.Add(
            TimeSpan.FromSeconds(seconds), TimeSpan.FromMilliseconds(2), TimeSpan.FromMilliseconds(1));
        for (var i = 0; i < frames; i++) _game.World.Step();
    }
}
