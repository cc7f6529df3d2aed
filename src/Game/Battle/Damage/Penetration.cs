namespace Tarnel.Battle;

/// <summary>How far boxes overlap on the ground.</summary>
public static class Penetration
{
    /// <summary>Moving the first box by either push frees it.</summary>
    public static bool ComputePenetrationBox(
        Collider boxA, Vector3 positionA, Collider boxB, Vector3 positionB, out float pushBackX, out float pushBackZ)
    {
        var (way, reach) = (positionA + boxA.Center - positionB - boxB.Center, Reach(boxA, boxB));
        (pushBackX, pushBackZ) = (PushBack(way.X, reach.X), PushBack(way.Z, reach.Z));
        return pushBackX != 0 && pushBackZ != 0;
    }

    /// <summary>Below 0 along an axis on which they overlap.</summary>
    public static void GetBoxDistance(
        Collider boxA, Vector3 positionA, Collider boxB, Vector3 positionB, out float distanceX, out float distanceZ)
    {
        var gap = Vector3.Abs(positionA - positionB) - Reach(boxA, boxB);
        (distanceX, distanceZ) = (gap.X, gap.Z);
    }

    /// <summary>For boxes that are given by their half sizes.</summary>
    public static bool ComputePenetrationXZ(Vector3 rangeA, Vector3 positionA, Vector3 rangeB, Vector3 positionB) =>
        Vector3.Abs(positionA - positionB) - rangeA - rangeB is { X: < 0, Z: < 0 };

    private static Vector3 Reach(Collider a, Collider b) => a.Bounds.Extents + b.Bounds.Extents;

    private static float PushBack(float way, float reach) =>
        MathF.Abs(way) >= reach ? 0 : way > 0 ? reach - way : -(reach + way);
}
