namespace VkoUI;

/// <summary>Shrinks a page by its distance from the place of the chosen one.</summary>
public sealed class CarouselScaleController : Component
{
    [Field] public float selectedPos { get; set; } = 540;

    /// <summary>The distance from which on it has the unselected scale.</summary>
    [Field] public float dist { get; set; } = 360;

    [Field] public RectTransform? target { get; set; }
    [Field] public Vector3 scaleSelected { get; set; } = Vector3.One;
    [Field] public Vector3 scaleUnselected { get; set; } = new(0.5f, 0.5f, 1);
    [Field] public KeyCurve animationCurve { get; set; } = KeyCurve.Straight();

    public void SetScaleByPos(float pos)
    {
        var away = Math.Min(Math.Abs(selectedPos - pos) / dist, 1);
        target?.LocalScale = Vector3.Lerp(scaleSelected, scaleUnselected, Math.Clamp(animationCurve.At(away), 0, 1));
    }
}
