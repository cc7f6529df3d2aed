using Tarnel.Engine.Tweens;

namespace Tarnel.Engine.Rigs;

/// <summary>How a place on a path is counted.</summary>
public enum PathUnits
{
    /// <summary>1 is the second waypoint.</summary>
    Waypoints,
    /// <summary>Along the path, in the space of its object.</summary>
    Distance,
    /// <summary>From 0 to 1, at an even pace.</summary>
    Share,
}

/// <summary>A smooth line through waypoints around its object, for cameras and figures to travel.</summary>
public sealed class TravelPath : Component
{
    private const int Steps = 20;

    private float[]? _distances;

    [Field] public Vector3[] Waypoints { get; set => (field, _distances) = (value, null); } = [];
    [Field] public bool IsLooped { get; set => (field, _distances) = (value, null); }

    public float Length => Distances[^1];

    private int SegmentCount => Waypoints.Length < 2 ? 0 : Waypoints.Length - (IsLooped ? 0 : 1);

    /// <summary>From the beginning to each of many points at even steps between the waypoints.</summary>
    private float[] Distances => _distances ??= Measure();

    /// <summary>Brings a place onto the path: around a loop, or back to an end.</summary>
    public float Standardize(float place, PathUnits units)
    {
        var end = units switch { PathUnits.Waypoints => SegmentCount, PathUnits.Distance => Length, _ => 1 };
        return IsLooped && end > 0 ? place - MathF.Floor(place / end) * end : Math.Clamp(place, 0, end);
    }

    public Vector3 PositionAt(float place, PathUnits units) => Transform.ToWorld(PointAt(ToWaypoints(place, units)));

    /// <summary>Looking along the path.</summary>
    public Quaternion RotationAt(float place, PathUnits units)
    {
        const float near = 0.01f;
        var at = ToWaypoints(place, units);
        return Vector3.TransformNormal(PointAt(at + near) - PointAt(at - near), Transform.WorldMatrix).ToRotation();
    }

    private float ToWaypoints(float place, PathUnits units)
    {
        place = Standardize(place, units);
        if (units == PathUnits.Waypoints) return place;
        var distance = units == PathUnits.Share ? place * Length : place;
        var index = Array.BinarySearch(Distances, distance);
        if (index >= 0) return (float)index / Steps;
        var after = Math.Min(~index, Distances.Length - 1);
        return after == 0
            ? 0
            : (after - (Distances[after] - distance) / (Distances[after] - Distances[after - 1])) / Steps;
    }

    private Vector3 PointAt(float place)
    {
        if (SegmentCount == 0) return Waypoints.FirstOrDefault();
        place = Standardize(place, PathUnits.Waypoints);
        var i = Math.Min((int)place, SegmentCount - 1);
        return Spline.Between(Waypoint(i), SpeedAt(i), Waypoint(i + 1), SpeedAt(i + 1), place - i);
    }

    private Vector3 SpeedAt(int index) =>
        (Waypoint(index + 1) - Waypoint(index - 1)) / (IsLooped || (index > 0 && index < SegmentCount) ? 2 : 1);

    private Vector3 Waypoint(int index) =>
        Waypoints[IsLooped ? (index + Waypoints.Length) % Waypoints.Length : Math.Clamp(index, 0, SegmentCount)];

    private float[] Measure()
    {
        var distances = new float[SegmentCount * Steps + 1];
        for (var i = 1; i < distances.Length; i++)
        {
            distances[i] = distances[i - 1] + Vector3.Distance(PointAt((i - 1f) / Steps), PointAt((float)i / Steps));
        }
        return distances;
    }
}
