namespace Tarnel.Engine.Triggers;

/// <summary>
/// A volume that moves, turns and scales with its object and tells that object's components what it touches. It holds
/// nothing back: pushing apart is the game's own work.
/// </summary>
public abstract class Collider : Component
{
    [Field] public Vector3 Center { get; set; }

    /// <summary>The smallest box along the world's axes around it.</summary>
    public Bounds Bounds => Measure().Bounds;

    /// <summary>Another one each time that it is switched on, so that it makes new contacts.</summary>
    internal int Serial { get; set; }

    /// <summary>The point of it that is nearest to another one; that one itself where it lies inside.</summary>
    public Vector3 ClosestPoint(Vector3 point) => Measure().Nearest(point);

    public bool Overlaps(Collider other) => Measure().Overlaps(other.Measure());

    /// <summary>A ray that begins inside doesn't hit it.</summary>
    public bool Raycast(Ray ray, out RayHit hit, float farthest = float.PositiveInfinity)
    {
        var isHit = Measure().Cast(ray, farthest, out var distance, out var normal);
        hit = isHit ? new RayHit(this, ray.At(distance), normal, distance) : default;
        return isHit;
    }

    internal Volume Measure()
    {
        var world = Transform.WorldMatrix;
        var (x, y, z) = (world.X.AsVector3(), world.Y.AsVector3(), world.Z.AsVector3());
        var (half, radius) = ShapeAt(new Vector3(x.Length(), y.Length(), z.Length()));
        // Axes are taken from the matrix, for a rotation knows nothing of mirroring; scaled to nothing, it has none.
        if (Vector3.Cross(x, y).Normalized() == Vector3.Zero) (x, y) = (Transform.Right, Transform.Up);
        y = Vector3.Normalize(y);
        z = Vector3.Normalize(Vector3.Cross(x, y));
        return new Volume(Vector3.Transform(Center, world), Vector3.Cross(y, z), y, z, half, radius);
    }

    /// <summary>Half the size of its core and the radius around that, at a scale.</summary>
    private protected abstract (Vector3 Half, float Radius) ShapeAt(Vector3 scale);

    protected override void OnEnable() => World.Colliders.Add(this);
    protected override void OnDisable() => World.Colliders.Remove(this);
}

/// <summary>A box; a size below 0 counts as its amount.</summary>
public sealed class BoxCollider : Collider
{
    [Field] public Vector3 Size { get; set; } = Vector3.One;

    private protected override (Vector3, float) ShapeAt(Vector3 scale) => (Vector3.Abs(Size) * scale / 2, 0);
}

/// <summary>A ball, which stays round: it grows with the largest of its object's scales.</summary>
public sealed class SphereCollider : Collider
{
    [Field] public float Radius { get; set; } = 0.5f;

    private protected override (Vector3, float) ShapeAt(Vector3 scale) =>
        (default, MathF.Abs(Radius) * Math.Max(scale.X, Math.Max(scale.Y, scale.Z)));
}

/// <summary>A rod with round ends along its object's y.</summary>
public sealed class CapsuleCollider : Collider
{
    [Field] public float Radius { get; set; } = 0.5f;

    /// <summary>From tip to tip.</summary>
    [Field] public float Height { get; set; } = 2;

    private protected override (Vector3, float) ShapeAt(Vector3 scale)
    {
        var radius = MathF.Abs(Radius) * Math.Max(scale.X, scale.Z);
        return (new Vector3(0, Math.Max(0, Height * scale.Y / 2 - radius), 0), radius);
    }
}
