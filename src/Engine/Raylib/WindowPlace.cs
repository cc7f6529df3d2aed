using Tarnel.Engine.Preferences;

namespace Tarnel.Engine.Raylib;

/// <summary>How a window is left, so that the next one opens like it.</summary>
/// <param name="Size">
/// Its own, which it has again when it no longer fills the screen. Written as for a screen on which nothing is enlarged, so
/// that it neither grows nor shrinks from one start to the next; zero where nothing is known.
/// </param>
public readonly record struct WindowPlace(Vector2 Size, bool IsMaximized, bool FillsScreen)
{
    /// <summary>With which the names of its preferences begin.</summary>
    public const string StoreKey = "Window.";

    private const string Width = StoreKey + "Width", Height = StoreKey + "Height",
        Maximized = StoreKey + "IsMaximized", Filling = StoreKey + "FillsScreen";

    // No window can be opened in any size that a damaged file may hold.
    private const float Most = 10_000;

    /// <summary>Whether it has its own size now.</summary>
    public bool HasOwnSize => !IsMaximized && !FillsScreen;

    public static WindowPlace Read(PreferenceStore preferences)
    {
        var size = new Vector2(preferences.GetFloat(Width), preferences.GetFloat(Height));
        var isSound = size is { X: >= 1 and <= Most, Y: >= 1 and <= Most };
        return new(isSound ? size : default, preferences.GetInt(Maximized) == 1, preferences.GetInt(Filling) == 1);
    }

    public void Write(PreferenceStore preferences)
    {
        preferences.SetFloat(Width, Size.X);
        preferences.SetFloat(Height, Size.Y);
        preferences.SetInt(Maximized, IsMaximized ? 1 : 0);
        preferences.SetInt(Filling, FillsScreen ? 1 : 0);
    }

    /// <summary>After the window was seen like this.</summary>
    public WindowPlace Then(Vector2 size, bool isMaximized, bool fillsScreen) =>
        fillsScreen ? this with { FillsScreen = true }
        : isMaximized ? this with { IsMaximized = true, FillsScreen = false }
        : new(size, false, false);
}
