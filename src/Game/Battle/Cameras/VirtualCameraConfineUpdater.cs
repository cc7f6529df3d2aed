namespace Tarnel.Battle;

/// <summary>
/// The box on its object is written as large as the stage may be seen. This shrinks it to where the camera may be.
/// </summary>
public sealed class VirtualCameraConfineUpdater : Component, IAfterAnimation
{
    [Field] private readonly VirtualCamera? _virtualCamera = null;
    [Field] private readonly VirtualCameraExtraZoom? _extraZoom = null;
    private Vector3? _defaultSize;

    private BoxCollider Box => field ??= Get<BoxCollider>()!;
    private Vector3 DefaultSize => _defaultSize ??= Box.Size;

    /// <summary>Half of what is seen without zoom.</summary>
    private Vector2 HalfView =>
        new Vector2(World.Screen.Size.X / World.Screen.Size.Y, 1) * _virtualCamera!.OrthographicSize;

    /// <summary>The least zoom at which nothing beyond the stage is seen.</summary>
    public float StageMinZoom() => _virtualCamera is null || _extraZoom is null
        ? 1
        : 2 * MathF.Max(HalfView.X / DefaultSize.X, HalfView.Y / DefaultSize.Y);

    public void AfterAnimation()
    {
        if (_virtualCamera is null || _extraZoom is null) return;
        var size = DefaultSize - new Vector3(2 * HalfView / MathF.Max(_extraZoom.Zoom * _extraZoom.Widening, StageMinZoom()), 0);
        if (size != Box.Size) Box.Size = size;
    }
}
