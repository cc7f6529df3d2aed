namespace Tarnel;

/// <summary>Balls and boxes seen from the front, as circles and rectangles; their rotation doesn't count.</summary>
public static class Collision2DUtility
{
    /// <summary>About where two touch; zero for other shapes.</summary>
    public static Vector3 CalcContact(Collider? left, Collider? right) => (left, right) switch
    {
        (SphereCollider circle, SphereCollider or BoxCollider) => OnCircle(circle, right),
        (BoxCollider, SphereCollider circle) => OnCircle(circle, left),
        (BoxCollider, BoxCollider box) =>
            Towards(
                box.Transform.Position, left.Transform.Position, Math.Min(box.Bounds.Extents.X, box.Bounds.Extents.Y)),
        _ => Vector3.Zero,
    };

    private static Vector3 OnCircle(SphereCollider circle, Collider other) =>
        Towards(CenterOf(circle), CenterOf(other), circle.Radius * circle.Transform.WorldScale.X);

    private static Vector3 CenterOf(Collider collider) =>
        collider.Transform.Position + (collider.Center * collider.Transform.WorldScale) with { Z = 0 };

    private static Vector3 Towards(Vector3 from, Vector3 to, float distance) =>
        from + (to - from).Normalized() * distance;
}
