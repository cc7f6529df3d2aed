namespace Tarnel;

/// <summary>Keeps the one background that outlasts who set it.</summary>
public sealed class BackgroundManager
{
    private IBackground? _background;

    /// <summary>It takes a handle of its own: the caller still ends his.</summary>
    public static void SetBackground(IBackground? newBackground)
    {
        var manager = World.Current.Only<BackgroundManager>();
        var next = newBackground?.Clone();
        SafeDestroy(ref manager._background);
        manager._background = next;
    }

    public static void SafeDestroy(ref IBackground? background)
    {
        var held = background;
        background = null;
        held?.Destroy();
    }
}
