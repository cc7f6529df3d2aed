using Lib = Raylib_cs.Raylib;

namespace Tarnel.Engine.Raylib;

/// <summary>What a screen has for the picture of a window.</summary>
/// <param name="Free">Beside the system's bars and inside the window's frame, where the desktop doesn't see to that.</param>
/// <param name="Scale">By how much the system shows everything larger, while windows are measured in pixels.</param>
internal readonly record struct ScreenRoom(Vector2 Whole, Vector2? Free, float Scale)
{
    /// <summary>For the open window, on the screen where it is.</summary>
    public static ScreenRoom Find()
    {
        var monitor = Lib.GetCurrentMonitor();
        return new(
            new(Lib.GetMonitorWidth(monitor), Lib.GetMonitorHeight(monitor)), WindowsRoom.Find()?.Size, FindScale());
    }

    /// <summary>Only a Mac enlarges windows itself.</summary>
    public static float FindScale() => OperatingSystem.IsMacOS() ? 1 : Lib.GetWindowScaleDPI().X;

    /// <summary>The size in which it was left, if it still fits, or else the wish.</summary>
    public Vector2 SizeFor(Vector2 wish, Vector2 left)
    {
        var size = Vector2.Round(left * Scale);
        var (least, most) = (LeastFor(wish), Free ?? Whole);
        return size.X >= least.X && size.Y >= least.Y && size.X <= most.X && size.Y <= most.Y
            ? size
            : Vector2.Truncate(wish * ScaleFor(wish));
    }

    /// <summary>In a smaller window the captions can't be read.</summary>
    public Vector2 LeastFor(Vector2 wish) => Vector2.Truncate(Vector2.Min(new Vector2(960, 540), wish) * ScaleFor(wish));

    private float ScaleFor(Vector2 wish)
    {
        // With room for the system's own bars.
        const float Most = 0.85f;
        var scale = Math.Max(1, Math.Min(Scale, Fitting(Whole) * Most));
        return Free is { } free ? Math.Min(scale, Fitting(free)) : scale;

        float Fitting(Vector2 room) => Math.Min(room.X / wish.X, room.Y / wish.Y);
    }
}
