/*
 * Turns the safe margins into anchors, as shares of the resolution that UIResolution stores just
 * before it calls OnUpdate.
 */
namespace VkoUI;

/// <summary>Anchors a rectangle, its own unless another is named, to the screen's safe area.</summary>
public class UISafeArea : UIResolution
{
    public enum TransformType { ONLY_X, ONLY_Y, BOTH }

    [Field] private readonly RectTransform? _targetRectTransform = null;
    [Field] private readonly TransformType _areaTransformType = TransformType.BOTH;

    protected override void OnUpdate()
    {
        var (target, margins) = (_targetRectTransform ?? Object.Rect, World.Screen.SafeMargins);
        // An axis left out gets share 0, so its anchors span 0 to 1. With 2000 by 1000 and margins
        // 100, 0, 50, 20, BOTH gives anchors from (0.05, 0) to (0.975, 0.98).
        var share = _areaTransformType switch
        {
            TransformType.ONLY_X => Vector2.UnitX,
            TransformType.ONLY_Y => Vector2.UnitY,
            _ => Vector2.One,
        } / resolution;
        target.AnchorMin = new Vector2(margins.X, margins.Y) * share;
        target.AnchorMax = Vector2.One - new Vector2(margins.Z, margins.W) * share;
        if (_areaTransformType == TransformType.BOTH) target.SizeDelta = Vector2.Zero;
    }
}
