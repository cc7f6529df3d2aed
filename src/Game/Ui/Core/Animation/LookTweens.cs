/*
 * Blends a group's alpha or a graphic's colour by the share that SimpleTween takes from its curve.
 */
namespace VkoUI;

public sealed class SimpleTweenCanvasGroupAlpha : SimpleTween<CanvasGroup, float>
{
    public SimpleTweenCanvasGroupAlpha() => To = 1;

    /// <summary>
    /// Ends outside 0 to 1 are clamped before blending, so To = 3 fades like To = 1.
    /// </summary>
    protected override void Apply(CanvasGroup target, float share) =>
        target.Alpha = float.Lerp(Math.Clamp(From, 0, 1), Math.Clamp(To, 0, 1), share);
}

public sealed class SimpleTweenImageColor : SimpleTween<Graphic, Color>
{
    public SimpleTweenImageColor() => From = To = Color.Black;

    protected override void Apply(Graphic target, float share) => target.Color = Color.Lerp(From, To, share);
}
