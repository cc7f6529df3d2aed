namespace Tarnel.Battle;

/// <summary>Has a camera draw into an image, at a part of the main camera's resolution.</summary>
public sealed class FadeCamera : Component
{
    private RenderTarget? _target;

    [Field] public Camera? MainCamera { get; set; }
    [Field] public RawImage? TargetRawImage { get; set; }

    /// <summary>Below 0 it does nothing.</summary>
    [Field] public float ResolutionRatio { get; set; } = 1;

    protected override void OnCreate()
    {
        if (ResolutionRatio < 0 || Get<Camera>() is not { } own) return;
        var size = (MainCamera?.PixelSize ?? World.Screen.Size) * ResolutionRatio;
        own.Target = _target = World.Graphics.CreateTarget(Math.Max(1, (int)size.X), Math.Max(1, (int)size.Y), true);
        TargetRawImage?.Texture = _target.Texture;
    }

    protected override void OnDestroy() => _target?.Dispose();
}
