/*
 * Gives SimpleTween its Apply step for a group's alpha, a graphic's colour and a chart's values,
 * each blended from From to To by share.
 */
namespace VkoUI;

public sealed class SimpleTweenCanvasGroupAlpha : SimpleTween<CanvasGroup, float>
{
    public SimpleTweenCanvasGroupAlpha() => To = 1;

    /// <summary>
    /// The ends are clamped before blending: from -1 to 1, a share of 0.5 gives 0.5, not 0.
    /// </summary>
    protected override void Apply(CanvasGroup target, float share) =>
        target.Alpha = float.Lerp(Math.Clamp(From, 0, 1), Math.Clamp(To, 0, 1), share);
}

public sealed class SimpleTweenImageColor : SimpleTween<Graphic, Color>
{
    public SimpleTweenImageColor() => From = To = Color.Black;

    protected override void Apply(Graphic target, float share) => target.Color = Color.Lerp(From, To, share);
}

/// <summary>Stops where its two ends have different numbers of values.</summary>
public sealed class SimpleTweenChart : SimpleTween<ChartController, float[]>
{
    public SimpleTweenChart() => From = To = [];

    protected override void Apply(ChartController target, float share)
    {
        // Two empty ends, as set by the constructor, pass this check and leave the chart without
        // axes.
        if (From.Length != To.Length)
        {
            IsPlaying = false;
            return;
        }
        Span<float> values = stackalloc float[From.Length];
        for (var i = 0; i < values.Length; i++) values[i] = float.Lerp(From[i], To[i], share);
        target.Set(values);
    }
}
