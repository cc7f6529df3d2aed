/*
 * Gives easing functions by name or by a pair of enumeration values. Each Family binds three
 * engine shapes to In, Out and InOut; EasingMethods lays these out in rows, from which
 * GetEasingMethod picks one. The enumerations and the table must keep the same order, since the
 * enumeration values serve as indexes.
 */
using Shape = Tarnel.Engine.Tweens.Ease;

namespace Interpolations;

public delegate float EasingMethod(float k);

/// <summary>The engine's easings as a table of families and forms.</summary>
public static class I
{
    public enum Easing { Linear, Sine, Quad, Cubic, Quart, Quint, Expo, Back, Elastic, Circ, Bounce }

    public enum Ease { InOut, In, Out }

    /// <summary>
    /// The families must stand above EasingMethods: static fields are set in the order of the text,
    /// and the table would otherwise read null.
    /// </summary>
    public static readonly Family Sine = new(Shape.SineIn, Shape.SineOut, Shape.SineInOut);
    public static readonly Family Quad = new(Shape.QuadIn, Shape.QuadOut, Shape.QuadInOut);
    public static readonly Family Cubic = new(Shape.CubicIn, Shape.CubicOut, Shape.CubicInOut);
    public static readonly Family Quart = new(Shape.QuartIn, Shape.QuartOut, Shape.QuartInOut);
    public static readonly Family Quint = new(Shape.QuintIn, Shape.QuintOut, Shape.QuintInOut);
    public static readonly Family Expo = new(Shape.ExpoIn, Shape.ExpoOut, Shape.ExpoInOut);
    public static readonly Family Back = new(Shape.BackIn, Shape.BackOut, Shape.BackInOut);
    public static readonly Family Elastic = new(Shape.ElasticIn, Shape.ElasticOut, Shape.ElasticInOut);
    public static readonly Family Circ = new(Shape.CircIn, Shape.CircOut, Shape.CircInOut);
    public static readonly Family Bounce = new(Shape.BounceIn, Shape.BounceOut, Shape.BounceInOut);

    /// <summary>
    /// Rows follow Easing and columns follow Ease: (Quad, Out) is row 2, column 2, thus Quad.Out.
    /// Linear fills its whole row, as its forms don't differ.
    /// </summary>
    private static readonly EasingMethod[][] EasingMethods =
    [
        [Linear, Linear, Linear],
        .. from family in new[] { Sine, Quad, Cubic, Quart, Quint, Expo, Back, Elastic, Circ, Bounce }
           select new EasingMethod[] { family.InOut, family.In, family.Out },
    ];

    public static float Linear(float k) => k;

    public static EasingMethod GetEasingMethod(Easing easing, Ease ease) => EasingMethods[(int)easing][(int)ease];

    public sealed class Family(Shape slowStart, Shape slowEnd, Shape slowBoth)
    {
        public float In(float k) => slowStart.At(k);
        public float Out(float k) => slowEnd.At(k);
        public float InOut(float k) => slowBoth.At(k);
    }
}
