/*
 * Moves, turns or sizes a target between From and To. Each Apply gets a share of the way, mixes
 * the two ends by it and writes the result straight to the target, overwriting what was there. The
 * variants with a second pair of ends add a second mix, taken from their own curve at
 * CurvePosition instead of from share.
 */
namespace VkoUI;

public class SimpleTweenAnchoredPosition : SimpleTween<RectTransform, Vector2>
{
    protected override void Apply(RectTransform target, float share) =>
        target.AnchoredPosition = Vector2.Lerp(From, To, share);
}

/// <summary>The sum of two movements, each along its own curve: an arc, a hop.</summary>
public sealed class SimpleTweenAnchoredPosition2 : SimpleTweenAnchoredPosition
{
    /// <summary>
    /// Turns CurvePosition into the share of the second movement only; the first keeps the share
    /// that Apply is given.
    /// </summary>
    [Field] public KeyCurve AnimationCurve2 { get; set; } = KeyCurve.Straight();
    [Field] public Vector2 From2 { get; set; }
    [Field] public Vector2 To2 { get; set; }

    /// <summary>
    /// From2 and To2 are offsets on top of the first movement, and left at zero they change
    /// nothing. With a first part from (0, 0) to (100, 0) at share 0.5 and a second from (0, 0) to
    /// (0, 50) whose curve gives 1, the target stands at (50, 50).
    /// </summary>
    protected override void Apply(RectTransform target, float share) => target.AnchoredPosition =
        Vector2.Lerp(From, To, share) + Vector2.Lerp(From2, To2, AnimationCurve2.At(CurvePosition));
}

public class SimpleTweenPosition : SimpleTween<Transform, Vector3>
{
    protected override void Apply(Transform target, float share) => target.Position = Vector3.Lerp(From, To, share);
}

/// <inheritdoc cref="SimpleTweenAnchoredPosition2"/>
public sealed class SimpleTweenPosition2 : SimpleTweenPosition
{
    [Field] public KeyCurve AnimationCurve2 { get; set; } = KeyCurve.Straight();
    [Field] public Vector3 From2 { get; set; }
    [Field] public Vector3 To2 { get; set; }

    protected override void Apply(Transform target, float share) =>
        target.Position = Vector3.Lerp(From, To, share) + Vector3.Lerp(From2, To2, AnimationCurve2.At(CurvePosition));
}

/// <summary>Its values are degrees, counter-clockwise from the right.</summary>
public sealed class SimpleTweenCircleMove : SimpleTween<RectTransform, float>
{
    [Field] public Vector2 Center { get; set; }
    [Field] public float Radius { get; set; }

    protected override void Apply(RectTransform target, float share)
    {
        // The degrees are mixed as plain numbers, so 0 to 360 is a full turn and a To below From
        // runs clockwise. From 0 to 180 at share 0.5 is 90 degrees, which is Radius straight above
        // Center.
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(float.Lerp(From, To, share)));
        target.AnchoredPosition = Center + new Vector2(cos, sin) * Radius;
    }
}

public sealed class SimpleTweenRotate : SimpleTween<Transform, Vector3>
{
    /// <summary>
    /// Mixes the angles axis by axis and converts afterwards, so a turn of more than half a circle
    /// keeps its length and direction.
    /// </summary>
    protected override void Apply(Transform target, float share) =>
        target.LocalRotation = Angles.ToRotation(Vector3.Lerp(From, To, share));
}

public sealed class SimpleTweenRectTransform : SimpleTween<RectTransform, SimpleTweenRectTransform.RectTransformData>
{
    /// <summary>
    /// RectTransformData is a class, and Apply reads both ends without a null check, so each end
    /// starts with an object of its own.
    /// </summary>
    public SimpleTweenRectTransform() => (From, To) = (new RectTransformData(), new RectTransformData());

    [Field] public bool useAnchoredPosition { get; set; }

    protected override void Apply(RectTransform target, float share)
    {
        // The position is left to others unless this is set; the size is written either way.
        if (useAnchoredPosition)
            target.AnchoredPosition = Vector2.Lerp(From.anchoredPosition, To.anchoredPosition, share);
        target.SizeDelta = Vector2.Lerp(From.sizeDelta, To.sizeDelta, share);
    }

    public sealed class RectTransformData
    {
        [Field] public Vector2 anchoredPosition { get; set; }
        [Field] public Vector2 sizeDelta { get; set; }
    }
}
