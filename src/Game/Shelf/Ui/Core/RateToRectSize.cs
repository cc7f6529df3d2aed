namespace VkoUI;

/// <summary>Keeps the width or height of its object between two sizes, by a rate that clips move.</summary>
public sealed class RateToRectSize : Component, ILateUpdate
{
    public enum RectType { Width, Height }

    /// <summary>What is sized in place of its own object.</summary>
    [Field] public RectTransform? rectTransform { get; set; }

    [Field] public RectType rectType { get; set; }
    [Field] public float minSize { get; set; }
    [Field] public float maxSize { get; set; }
    [Field] public float rate { get; set => field = Math.Clamp(value, 0, 1); } = 1;

    /// <summary>Lasts only while the component is switched off.</summary>
    public void SetMin() => Resize(minSize);

    /// <inheritdoc cref="SetMin"/>
    public void SetMax() => Resize(maxSize);

    public void LateUpdate() => Resize(float.Lerp(minSize, maxSize, rate));

    private void Resize(float length)
    {
        var rect = rectTransform ?? Object.Rect;
        var size = rect.SizeDelta;
        size[(int)rectType] = length;
        rect.SizeDelta = size;
    }
}
