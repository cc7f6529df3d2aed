namespace VkoUI;

/// <summary>
/// Lets a group of the menus grow where the window is taller than wide: there the width alone says how small all is
/// drawn, and the height has room.
/// </summary>
public sealed class TallWindowGrowth : Component, ILateUpdate
{
    // The height of a window against its width, at which the growth begins and is complete.
    private const float From = 0.8f, To = 1.3f;

    private Vector2? _place;
    private float _share;

    [Field] private readonly float _scale = 1.6f;

    /// <summary>How far it moves out of the way of others that grow as well.</summary>
    [Field] private readonly Vector2 _shift = Vector2.Zero;

    void ILateUpdate.LateUpdate()
    {
        var size = Object.Parent!.GetAbove<Canvas>()!.Object.Rect.Size;
        var share = Math.Clamp((size.Y / size.X - From) / (To - From), 0, 1);
        if (share == _share) return;
        var rect = Object.Rect;
        _place ??= rect.AnchoredPosition;
        _share = share;
        rect.AnchoredPosition = _place.Value + _shift * share;
        Object.GetOrAdd<Canvas>().Zoom = float.Lerp(1, _scale, share);
    }
}
