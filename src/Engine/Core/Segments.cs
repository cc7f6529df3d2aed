using System.Numerics;

namespace Tarnel.Engine;

/// <summary>Pieces of lines between two ends.</summary>
public static class Segments
{
    /// <summary>The point of a straight piece that is nearest to another one.</summary>
    public static Vector3 Nearest(Vector3 from, Vector3 to, Vector3 point)
    {
        var along = to - from;
        var length = along.LengthSquared();
        return length == 0 ? from : from + along * Math.Clamp(Vector3.Dot(point - from, along) / length, 0, 1);
    }

    /// <summary>The point at a share of a bent piece that leaves and reaches its ends at these speeds.</summary>
    public static Vector3 Hermite(Vector3 from, Vector3 leaving, Vector3 to, Vector3 reaching, float t) =>
        from + leaving * t + (3 * (to - from) - 2 * leaving - reaching) * t * t
        + (2 * (from - to) + leaving + reaching) * t * t * t;
}
