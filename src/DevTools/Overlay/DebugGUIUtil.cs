namespace Brelix;

/// <summary>Scales a layer so that the screen has a fixed height for it, whatever the window's.</summary>
public static class DebugGUIUtil
{
    public static (float Width, float Height) SetGUIScreenHeight(Gui gui, float height)
    {
        gui.Layer.Height = height;
        var screen = gui.Layer.World.Screen.Size;
        return (screen.X / screen.Y * height, height);
    }

    /// <summary>Answers the safe area in those units. It always begins at the top.</summary>
    public static Rect SetGUISafeScreenHeight(Gui gui, float height)
    {
        SetGUIScreenHeight(gui, height);
        var screen = gui.Layer.World.Screen;
        var safe = new Rect(0, 0, screen.Size.X, screen.Size.Y).Inset(screen.SafeMargins);
        var scale = screen.Size.Y / height;
        return new Rect(safe.X / scale, 0, safe.Width / scale, safe.Height / scale);
    }
}
