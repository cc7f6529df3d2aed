namespace VkoUI;

/// <summary>A gauge whose picture keeps its size while a mask hides its right end.</summary>
public sealed class XIUIMaskGage : XIUIGage, INeedsParts
{
    [Field] private RectMask _mask = null!;
    private Vector2? _maskOffsetMax;

    public RectTransform gaugeRectTransform => image!.Object.Rect;

    /// <param name="amount">1 shows all of the picture, 0 none of it.</param>
    public void SetMask(float amount)
    {
        SetGaugeImageLeftTopAnchor();
        var (mask, width) = (_mask.Object.Rect, gaugeRectTransform.Size.X);
        _maskOffsetMax ??= mask.OffsetMax;
        mask.OffsetMax = _maskOffsetMax.Value - new Vector2(width * (1 - Math.Clamp(amount, 0, 1)), 0);
    }

    /// <summary>A picture that is stretched over the mask would shrink with it.</summary>
    public void SetGaugeImageLeftTopAnchor()
    {
        var gauge = gaugeRectTransform;
        if (gauge.AnchorMin.X != 0 || gauge.AnchorMax.X != 1) return;
        var (left, width) = (gauge.OffsetMin.X, gauge.Size.X);
        gauge.AnchorMax = gauge.AnchorMax with { X = 0 };
        gauge.OffsetMax = gauge.OffsetMax with { X = left + width };
    }

    protected override void Show(float fill) => SetMask(fill);

    protected override Image FindImage() => _mask.Object.GetBelow<Image>().First();
}
