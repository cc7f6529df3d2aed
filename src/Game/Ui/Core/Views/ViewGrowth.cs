namespace VkoUI;

/// <summary>
/// The one rule by which views use a window that is small, or taller than layouts are written for: each is drawn larger
/// there, as far as what it needs still fits.
/// </summary>
public sealed class ViewGrowth : Component, ILateUpdate
{
    /// <summary>Pixels to a unit of layout at 1280 by 720: with fewer, small texts are hard to read.</summary>
    private const float Readable = 2 / 3f;

    /// <summary>What stays free around a dialog.</summary>
    private static readonly Vector2 Around = new(96, 80);

    private SceneObject? _window;

    /// <summary>
    /// The size below which its layout doesn't hold. Unless it is said, a view with a node "window" needs no more than
    /// that, and any other all that layouts are written for.
    /// </summary>
    [Field] private readonly Vector2? _least = null;

    protected override void OnStart()
    {
        if (_least is null) _window = Object.FindDeep("window");
        // What doesn't fill the window by itself has its place from somebody else.
        var rect = Object.Rect;
        Enabled = (rect.AnchorMin, rect.AnchorMax, rect.SizeDelta) == (Vector2.Zero, Vector2.One, Vector2.Zero)
            && Object.Parent?.GetAbove<UIClassBase>() is null;
    }

    void ILateUpdate.LateUpdate()
    {
        var written = CanvasContainer.GetDefaultUICanvasScreenSize();
        var scales = World.Screen.Size / written;
        var scale = Math.Min(scales.X, scales.Y);
        var room = World.Screen.Size / scale;
        var wanted = Math.Max(Readable / scale, MathF.Sqrt(room.Y / written.Y));
        var canvas = Get<Canvas>();
        if (wanted < 1.01f && canvas is null or { Zoom: 1 }) return;

        var fits = room / (_window.Exists() ? _window.Rect.Size + Around : _least ?? written);
        var zoom = Math.Clamp(Math.Min(fits.X, fits.Y), 1, Math.Max(1, wanted));
        var size = room * (1 / zoom - 1);
        if ((canvas?.Zoom ?? 1) == zoom && Object.Rect.SizeDelta == size) return;
        (canvas ?? Object.Add<Canvas>()).Zoom = zoom;
        Object.Rect.SizeDelta = size;
    }
}
