using Lib = Raylib_cs.Raylib;

namespace Tarnel.Engine.Raylib;

/// <summary>How the desktop shows a window.</summary>
internal interface IWatchedWindow
{
    /// <summary>With its size as <see cref="WindowPlace"/> has it; null while it is minimised.</summary>
    (Vector2 Size, bool IsMaximized)? State { get; }

    bool FillsScreen { get; }

    /// <summary>Whether most of it is beside all screens.</summary>
    bool IsAstray { get; }

    /// <summary>Puts it where it opens, in this size if that fits.</summary>
    void BringBack(Vector2 size);

    void TellMouse();
}

/// <param name="wish">The size for a window that isn't known.</param>
internal sealed class WatchedWindow(Vector2 wish) : IWatchedWindow
{
    private static Vector2 Size => new(Lib.GetScreenWidth(), Lib.GetScreenHeight());

    public (Vector2 Size, bool IsMaximized)? State =>
        Lib.IsWindowMinimized() ? null : (Size / ScreenRoom.FindScale(), (bool)Lib.IsWindowMaximized());

    public bool FillsScreen => WholeScreen.IsFilled;

    public bool IsAstray
    {
        get
        {
            var middle = Lib.GetWindowPosition() + Size / 2;
            return OperatingSystem.IsWindows() ? !WindowsRoom.HasScreenAt(middle)
                : OperatingSystem.IsLinux() && !XDisplay.HasScreenAt(middle);
        }
    }

    public void BringBack(Vector2 size) => GameWindow.Center(ScreenRoom.Find().SizeFor(wish, size));

    public void TellMouse()
    {
        if (OperatingSystem.IsLinux()) XInput.TellMouse();
    }
}
