/*
 * Draws toggles whose state is read from the running systems in each pass, so the page keeps none
 * of its own and shows changes made elsewhere. Draw goes through the displays, the trackers and
 * the log's categories, and writes each toggle's answer straight back.
 */
using Brelix;

namespace Tarnel;

/// <summary>Switches for what developers lay over the game, for the trackers and for the log's categories.</summary>
internal sealed class AidsOverlayPage
{
    public void Draw(Gui gui)
    {
        DrawDisplays(gui);
        DrawTrackers(gui);
        gui.Heading("Categories of the log");
        // Three categories to a row; the last row may have fewer.
        foreach (var categories in Enum.GetValues<LogCategory>().Chunk(3))
        {
            using var row = gui.Row();
            foreach (var category in categories)
            {
                LoggerManager.SetVerbose(category, gui.Toggle($"{category}", LoggerManager.IsVerbose(category)));
            }
        }
    }

    private static void DrawDisplays(Gui gui)
    {
        gui.Heading("On the screen");
        using var row = gui.Row();
        var version = DebugAppVersionDisplay.Instance!;
        if (gui.Toggle("Version", version.IsShown)) version.Show();
        else version.Hide();

        // The logger's existence is the state here: switching on creates it, switching off
        // destroys it, and its stacked messages go with it.
        if (gui.Toggle("Errors", DebugScreenLogger.Instance is not null)) DebugScreenLogger.CreateInstance();
        else DebugScreenLogger.Instance?.Object.Destroy();

        DebugScreenInformation.displayScreenInformation =
            gui.Toggle("Information", DebugScreenInformation.displayScreenInformation);
        if (DebugScreenInformation.displayScreenInformation) DebugScreenInformation.CreateInstance();
    }

    private static void DrawTrackers(Gui gui)
    {
        gui.Heading("Trackers, which write to the log");
        using var row = gui.Row();
        Switch(gui, "Frame rate", LogCategory.FPS, FPSTracker.IsRunning,
            () => FPSTracker.Start("overlay"), FPSTracker.Stop);
        Switch(gui, "Memory use", LogCategory.Memory, MemoryTracker.IsRunning, MemoryTracker.Start, MemoryTracker.Stop);
        if (gui.Button("Forget the stored samples")) MemoryTracker.ClearSaveParams();
    }

    private static void Switch(Gui gui, string text, LogCategory category, bool isRunning, Action start, Action stop)
    {
        // The toggle returns its old value unless it was clicked, so start and stop run once for a
        // click and not in each pass.
        if (gui.Toggle(text, isRunning) == isRunning) return;
        // Comes before the start, so that the category is already on when the tracker begins to
        // write.
        LoggerManager.SetEnabled(category, true);
        (isRunning ? stop : start)();
    }
}
