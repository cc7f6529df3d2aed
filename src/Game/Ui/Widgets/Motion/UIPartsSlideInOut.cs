/*
 * Places the part at its resting position plus a distance along Away, and sets its alpha in the
 * same call. DoIn shrinks that distance and DoOut grows it, one step a frame. Both end in
 * FinishedAnimation, which sets the exact end values.
 */
namespace VkoUI;

/// <summary>Slides its part in from one side of the screen, slowing down, and out to that side, speeding up.</summary>
public sealed class UIPartsSlideInOut : UIPartsInOutBase
{
    public enum AnimationType { LEFT, RIGHT, UP, DOWN }

    private const float AlphaStep = 0.1f;
    private const int StepsBeforeFading = 11;

    [Field] private AnimationType _animationType = default;

    private Vector2 Away => _animationType switch
    {
        AnimationType.RIGHT => Vector2.UnitX,
        AnimationType.UP => Vector2.UnitY,
        AnimationType.DOWN => -Vector2.UnitY,
        _ => -Vector2.UnitX,
    };

    private float Reach => Math.Abs(Vector2.Dot(World.Screen.Size, Away));

    public override void FinishedAnimation()
    {
        // Disabling the object mid-slide also leads here, and the part jumps to its end. The base
        // call ends isAnimation, so this comes first.
        if (isAnimation) Show(isInType ? 0 : Reach, isInType ? 1 : 0);
        base.FinishedAnimation();
    }

    protected override IEnumerator<Yield> DoIn()
    {
        var (distance, alpha) = (Reach, 0f);
        while (true)
        {
            Show(distance *= 0.75f, alpha = Math.Min(1, alpha + AlphaStep));
            // From a Reach of 1920 the distance goes 1440, 1080 and so on, and is below 1 after 27
            // steps; alpha is full after ten.
            if (alpha >= 1 && distance <= 1) break;
            yield return Yield.NextFrame;
        }
        FinishedAnimation();
    }

    protected override IEnumerator<Yield> DoOut()
    {
        // Starts from where the part is now, so leaving during an entry causes no jump.
        var distance = Math.Max(0, Vector2.Dot(_targetTransform.AnchoredPosition - _initPosition, Away));
        for (var step = 0; ; step++)
        {
            var alpha = step < StepsBeforeFading ? _target.Alpha : Math.Max(0, _target.Alpha - AlphaStep);
            // The 1 gets a resting part moving: from 0 to 1/3, then 7/9.
            Show(distance += (distance + 1) / 3, alpha);
            if (alpha <= 0 && distance >= Reach - 1) break;
            yield return Yield.NextFrame;
        }
        FinishedAnimation();
    }

    private void Show(float distance, float alpha) =>
        (_targetTransform.AnchoredPosition, _target.Alpha) = (_initPosition + Away * distance, alpha);
}
