/*
 * Maps a moment to a place on a named curve. At splits the enum value into family and direction,
 * and In holds each family's formula. Out and InOut mirror In, so they need none of their own.
 */
namespace Tarnel.Engine.Tweens;

/// <summary>The shapes that a movement from 0 to 1 can have. Back and Elastic leave that range on their way.</summary>
public enum Ease
{
    /// <summary>
    /// The order matters: At counts on Linear being 0, then threes of In, Out, InOut.
    /// </summary>
    Linear,
    SineIn, SineOut, SineInOut,
    QuadIn, QuadOut, QuadInOut,
    CubicIn, CubicOut, CubicInOut,
    QuartIn, QuartOut, QuartInOut,
    QuintIn, QuintOut, QuintInOut,
    ExpoIn, ExpoOut, ExpoInOut,
    CircIn, CircOut, CircInOut,
    BackIn, BackOut, BackInOut,
    ElasticIn, ElasticOut, ElasticInOut,
    BounceIn, BounceOut, BounceInOut,
}

public static class EaseExtensions
{
    private const float Overshoot = 1.70158f;
    private const float WideOvershoot = Overshoot * 1.525f;

    /// <summary>Where the movement stands at the moment k of 0 to 1; exactly 0 and 1 at the ends.</summary>
    public static float At(this Ease ease, float k)
    {
        // Keeps the ends exact: the formula of ExpoIn would give 1/1024 at 0.
        if (ease == Ease.Linear || k is 0 or 1) return k;
        // QuadOut is 5: (5 - 1) / 3 gives family 1, and the remainder 1 means Out.
        var family = ((int)ease - 1) / 3;
        return (((int)ease - 1) % 3) switch
        {
            0 => In(family, k, Overshoot),
            1 => 1 - In(family, 1 - k, Overshoot),
            _ when k < 0.5f => In(family, 2 * k, WideOvershoot) / 2,
            _ => 1 - In(family, 2 - 2 * k, WideOvershoot) / 2,
        };
    }

    private static float In(int family, float k, float overshoot) => family switch
    {
        0 => 1 - MathF.Cos(k * MathF.PI / 2),
        1 => k * k,
        2 => k * k * k,
        3 => k * k * k * k,
        4 => k * k * k * k * k,
        5 => MathF.Pow(1024, k - 1),
        6 => 1 - MathF.Sqrt(1 - k * k),
        7 => k * k * ((overshoot + 1) * k - overshoot),
        8 => -MathF.Pow(1024, k - 1) * MathF.Sin((k - 1.1f) * 5 * MathF.PI),
        _ => 1 - BounceOut(1 - k),
    };

    /// <summary>
    /// The switch binds tighter than the product, so 7.5625 scales whichever arm is chosen; hence
    /// the offsets are divided by it.
    /// </summary>
    private static float BounceOut(float k) => 7.5625f * (k * 2.75f) switch
    {
        < 1 => k * k,
        < 2 => Square(k - 1.5f / 2.75f) + 0.75f / 7.5625f,
        < 2.5f => Square(k - 2.25f / 2.75f) + 0.9375f / 7.5625f,
        _ => Square(k - 2.625f / 2.75f) + 0.984375f / 7.5625f,
    };

    private static float Square(float value) => value * value;
}
