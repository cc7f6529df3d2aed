/*
 * Gathers messages in one string that the world holds, and draws it while it isn't null. Log
 * appends to it, Draw shows it, and the button sets it back to null, which hides the box until the
 * next message.
 */
using Tarnel.Engine.Overlays;

namespace Tarnel;

/// <summary>Shows what was logged through it in a box over the game, until that is acknowledged.</summary>
public sealed class GUILogger : Component
{
    private static readonly Rect Place = new(40, 40, 900, 480);

    private GuiLayer? _layer;

    /// <summary>
    /// Appending to null gives just the new text, so the first message needs no special case.
    /// </summary>
    public static void Log(string message) => World.Current.Only<Lines>().Condition += message + "\n";

    protected override void OnEnable() => _layer = GuiLayer.Create(nameof(GUILogger), Draw);
    protected override void OnDisable() => _layer?.Object.Destroy();

    private void Draw(Gui gui)
    {
        var lines = World.Only<Lines>();
        if (lines.Condition is null) return;
        using var area = gui.Area(Place, fills: true);
        using (gui.Scroll()) gui.Label(lines.Condition);
        if (gui.Button("OK")) lines.Condition = null;
    }

    private sealed class Lines
    {
        public string? Condition;
    }
}
