namespace Tarnel.Engine.Ui;

/// <summary>Makes a canvas grow and shrink with the picture, so that layouts are written for one size.</summary>
public sealed class CanvasScaler : Component
{
    private Vector2 _referenceSize = new(1920, 1080);
    private float _match;

    [Field] public Vector2 ReferenceSize { get => _referenceSize; set => Set(ref _referenceSize, value); }

    /// <summary>Whether the scale follows the picture's width (0), its height (1), or something between.</summary>
    [Field] public float Match { get => _match; set => Set(ref _match, value); }

    /// <summary>Pixels to a unit of layout in a picture of this size.</summary>
    public float ScaleFor(Vector2 picture)
    {
        var (x, y) = (picture.X / _referenceSize.X, picture.Y / _referenceSize.Y);
        // Between the two in equal ratios: half way from 1/2 to 2 is 1.
        return MathF.Pow(x, 1 - _match) * MathF.Pow(y, _match);
    }

    protected override void OnCreate() => Get<Canvas>()?.FitScreen();

    private void Set<T>(ref T field, T value)
    {
        field = value;
        if (Object is not null) Get<Canvas>()?.FitScreen();
    }
}
