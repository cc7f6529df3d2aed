namespace Tarnel.Engine.Triggers;

/// <summary>
/// All within a radius of a turned box, its core. That is every shape there is: a box has no radius, the core of a ball
/// is a point, that of a capsule a line along y.
/// </summary>
internal readonly record struct Volume(Vector3 Center, Vector3 X, Vector3 Y, Vector3 Z, Vector3 Half, float Radius)
{
    private const float Touching = 1e-4f;

    public Bounds Bounds
    {
        get
        {
            var reach = Vector3.Abs(X) * Half.X + Vector3.Abs(Y) * Half.Y + Vector3.Abs(Z) * Half.Z + new Vector3(
                Radius);
            return new Bounds(Center - reach, Center + reach);
        }
    }

    /// <summary>The point itself where it lies inside.</summary>
    public Vector3 Nearest(Vector3 point)
    {
        var core = NearestOfCore(point);
        var distance = Vector3.Distance(core, point);
        return distance <= Radius + Touching ? point : Vector3.Lerp(core, point, Radius / distance);
    }

    public bool Overlaps(in Volume other)
    {
        if (Half == Vector3.Zero) return other.DistanceOfCore(Center) <= Radius + other.Radius + Touching;
        if (other.Half == Vector3.Zero) return other.Overlaps(this);
        if (Radius > 0) return LineReaches(other);
        return other.Radius > 0 ? other.LineReaches(this) : !IsApartFromBox(other);
    }

    /// <summary>
    /// Goes from plane to plane that touches the shape, which can't skip it. A ray from inside hits nothing.
    /// </summary>
    public bool Cast(Ray ray, float farthest, out float distance, out Vector3 normal)
    {
        (distance, normal) = (0, default);
        for (var step = 0; step < 32 && distance <= farthest; step++)
        {
            var away = ray.At(distance) - NearestOfCore(ray.At(distance));
            var gap = away.Length() - Radius;
            if (gap <= Touching) return step > 0;
            normal = Vector3.Normalize(away);
            var approach = -Vector3.Dot(normal, ray.Direction);
            if (approach <= 0) return false;
            distance += gap / approach;
        }
        return false;
    }

    private Vector3 NearestOfCore(Vector3 point)
    {
        var offset = point - Center;
        var local = Vector3.Clamp(
            new(Vector3.Dot(offset, X), Vector3.Dot(offset, Y), Vector3.Dot(offset, Z)), -Half, Half);
        return Center + X * local.X + Y * local.Y + Z * local.Z;
    }

    private float DistanceOfCore(Vector3 point) => Vector3.Distance(point, NearestOfCore(point));

    /// <summary>
    /// Along a capsule's line the distance to the other core has one lowest point: close in on it by thirds.
    /// </summary>
    private bool LineReaches(in Volume other)
    {
        var (low, high) = (Center - Y * Half.Y, Center + Y * Half.Y);
        for (var i = 0; i < 24; i++)
        {
            var (lower, higher) = (Vector3.Lerp(low, high, 1 / 3f), Vector3.Lerp(low, high, 2 / 3f));
            if (other.DistanceOfCore(lower) < other.DistanceOfCore(higher)) high = higher;
            else low = lower;
        }
        return other.DistanceOfCore(low) <= Radius + other.Radius + Touching;
    }

    /// <summary>
    /// Two boxes are apart exactly when a gap shows along an edge of either, or square to an edge of each.
    /// </summary>
    private bool IsApartFromBox(in Volume other)
    {
        ReadOnlySpan<Vector3> own = [X, Y, Z];
        ReadOnlySpan<Vector3> others = [other.X, other.Y, other.Z];
        for (var i = 0; i < 3; i++)
        {
            if (ShowsGap(own[i], other) || ShowsGap(others[i], other)) return true;
            foreach (var edge in others)
            {
                if (ShowsGap(Vector3.Cross(own[i], edge), other)) return true;
            }
        }
        return false;
    }

    private bool ShowsGap(Vector3 axis, in Volume other) =>
        MathF.Abs(Vector3.Dot(other.Center - Center, axis)) > ReachAlong(axis) + other.ReachAlong(axis) + Touching;

    private float ReachAlong(Vector3 axis) =>
        Vector3.Dot(Vector3.Abs(new(Vector3.Dot(X, axis), Vector3.Dot(Y, axis), Vector3.Dot(Z, axis))), Half);
}
