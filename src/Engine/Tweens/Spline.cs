using System.Numerics;

namespace Tarnel.Engine.Tweens;

internal static class Spline
{
    /// <summary>On the curve that leaves one value and arrives at another with these slopes, from 0 to 1.</summary>
    public static Vector4 Between(Vector4 from, Vector4 leaving, Vector4 to, Vector4 arriving, float t)
    {
        var (t2, t3) = (t * t, t * t * t);
        return (2 * t3 - 3 * t2 + 1) * from + (t3 - 2 * t2 + t) * leaving
            + (3 * t2 - 2 * t3) * to + (t3 - t2) * arriving;
    }
}
