namespace Tarnel.Engine.Tweens;

/// <summary>Smooth curves between two values.</summary>
public static class Spline
{
    /// <inheritdoc cref="Between(Vector4, Vector4, Vector4, Vector4, float)"/>
    public static Vector3 Between(Vector3 from, Vector3 leaving, Vector3 to, Vector3 arriving, float t) =>
        Between(from.AsVector4(), leaving.AsVector4(), to.AsVector4(), arriving.AsVector4(), t).AsVector3();

    /// <summary>On the curve that leaves one value and arrives at another with these slopes, from 0 to 1.</summary>
    public static Vector4 Between(Vector4 from, Vector4 leaving, Vector4 to, Vector4 arriving, float t)
    {
        var (t2, t3) = (t * t, t * t * t);
        return (2 * t3 - 3 * t2 + 1) * from + (t3 - 2 * t2 + t) * leaving
            + (3 * t2 - 2 * t3) * to + (t3 - t2) * arriving;
    }
}
