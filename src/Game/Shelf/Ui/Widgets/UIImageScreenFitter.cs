namespace VkoUI;

/// <summary>Scales an image, its own object unless another is named, so that it covers the screen.</summary>
public sealed class UIImageScreenFitter : UIResolution
{
    public enum AspectControls { WIDTH, HEIGHT }

    [Field] private readonly RectTransform? _image = null;
    [Field] private readonly Vector2 _imageSize = new(1920, 1080);
    [Field] private readonly AspectControls _aspectControls = AspectControls.WIDTH;

    private RectTransform Target => _image ?? Object.Rect;
    private bool IsWide => MatchCanvasScaler() == MatchScaler.HEIHGT;

    /// <summary>The screen in units of layout.</summary>
    private Vector2 CanvasSize =>
        resolution * Math.Max(baseResolution.X / resolution.X, baseResolution.Y / resolution.Y);

    public void UpdateSize() => ExecuteUpdateWhenMatches();

    public float GetScaleFactorWidth() => Math.Max(1, CanvasSize.X / _imageSize.X);
    public float GetScaleFactorHeight() => Math.Max(1, CanvasSize.Y / _imageSize.Y);

    public float GetScaleFactorControlsWidth()
    {
        var isStretched = Target is { AnchorMin.Y: 0, AnchorMax.Y: 1 };
        if (!IsWide) return isStretched ? 1 : GetScaleFactorHeight();
        var factor = GetScaleFactorWidth();
        return isStretched && factor > 1 ? factor * _imageSize.Y / baseResolution.Y : factor;
    }

    public float GetScaleFactorControlsHeight()
    {
        var isStretched = Target is { AnchorMin.X: 0, AnchorMax.X: 1 };
        if (IsWide) return isStretched ? 1 : GetScaleFactorWidth();
        var factor = GetScaleFactorHeight();
        return isStretched && factor > 1 ? factor * _imageSize.X / baseResolution.X : factor;
    }

    protected override void OnUpdate() => Target.LocalScale = new Vector3(
        _aspectControls == AspectControls.HEIGHT ? GetScaleFactorControlsHeight() : GetScaleFactorControlsWidth());
}
