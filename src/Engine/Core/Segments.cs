namespace Tarnel.Engine;

/// <summary>Straight lines between two ends.</summary>
public static class Segments
{
    /// <summary>The point of one that is nearest to some point.</summary>
    public static Vector3 Nearest(Vector3 from, Vector3 to, Vector3 point)
    {
        var along = to - from;
        var length = along.LengthSquared();
        return length == 0 ? from : from + along * Math.Clamp(Vector3.Dot(point - from, along) / length, 0, 1);
    }
}
