namespace Tarnel;

public static class VectorUtils
{
    /// <summary>Degrees clockwise from straight up, 0 to below 360.</summary>
    public static float GetDegreesBy2Points(Vector2 start, Vector2 end) =>
        (float.RadiansToDegrees(MathF.Atan2(end.X - start.X, end.Y - start.Y)) + 360) % 360;

    /// <summary>Degrees from one direction to another, above 0 where that is against the clock.</summary>
    public static float SignAngle(Vector2 line1, Vector2 line2)
    {
        var cross = line1.X * line2.Y - line1.Y * line2.X;
        var angle = float.RadiansToDegrees(MathF.Atan2(MathF.Abs(cross), Vector2.Dot(line1, line2)));
        return cross < 0 ? -angle : angle;
    }

    /// <summary>The point between two ends that is nearest to a position.</summary>
    public static Vector3 CalcLineDistancePoint(Vector3 lineStartPoint, Vector3 lineEndPoint, Vector3 position) =>
        Segments.Nearest(lineStartPoint, lineEndPoint, position);

    public static float CalcLineDistance(Vector3 lineStartPoint, Vector3 lineEndPoint, Vector3 position) =>
        Vector3.Distance(position, CalcLineDistancePoint(lineStartPoint, lineEndPoint, position));
}

public static class Vector3Ex
{
    /// <summary>Mirrors a direction at the plane that stands square to the line.</summary>
    public static Vector3 ReflectionSymmetry(this Vector3 dir, Vector3 line) => Vector3.Reflect(dir, line.Normalized());
}
