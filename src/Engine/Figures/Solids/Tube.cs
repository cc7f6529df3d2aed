namespace Tarnel.Engine.Figures;

/// <summary>A round body along a way, with round ends. Its colours and its sway go from its start to its end.</summary>
public abstract class Swept : Solid
{
    /// <summary>Its depth as a part of its width: below 1 it is a strap, a leaf or a lock of hair.</summary>
    [Field] public float Flat { get; set; } = 1;

    protected override float Crease => 100;

    /// <summary>Places, each with the radius there.</summary>
    protected abstract Vector4[] Way { get; }

    protected override void Build(Surface surface)
    {
        var whole = Way;
        var kept = surface.IsSimple ? Curves.Thin(whole, SimpleError / 2) : [.. Enumerable.Range(0, whole.Length)];
        Vector4[] way = [.. kept.Select(i => whole[i])];
        var sides = SidesFor(surface, way.Max(point => point.W));
        var (rings, shares) = (new List<Vector3[]>(), new List<float>());
        var across = Vector3.UnitX;
        for (var i = 0; i < way.Length; i++)
        {
            var ahead = Curves.Direction((way[Math.Min(i + 1, way.Length - 1)] - way[Math.Max(i - 1, 0)]).AsVector3());
            if (MathF.Abs(Vector3.Dot(across, ahead)) > 0.95f) across = Vector3.Cross(ahead, Vector3.UnitZ);
            across = Curves.Direction(across - ahead * Vector3.Dot(across, ahead));
            var deep = Vector3.Cross(across, ahead) * Flat;
            foreach (var angle in AnglesAt(i, way, surface.IsSimple))
            {
                var (forward, outward) = MathF.SinCos(float.DegreesToRadians(angle));
                var center = way[i].AsVector3() + ahead * forward * way[i].W;
                var circle = Curves.Circle(outward * way[i].W, 0, sides);
                rings.Add([.. circle.Select(point => center + across * point.X + deep * point.Z)]);
                shares.Add((float)kept[i] / (whole.Length - 1));
            }
        }
        surface.AddRings(rings, shares: shares);
    }

    /// <summary>The rings at a place of the way, as latitudes of a ball there.</summary>
    private static float[] AnglesAt(int index, Vector4[] way, bool isSimple)
    {
        var isThin = way[index].W < 0.03f;
        if (index == 0) return isThin ? [-90, 0] : isSimple ? [-90, -45, 0] : [-90, -60, -30, 0];
        if (index == way.Length - 1) return isThin ? [0, 90] : isSimple ? [0, 45, 90] : [0, 30, 60, 90];
        return [0];
    }
}

/// <summary>A limb from its origin to a point.</summary>
public sealed class Capsule : Swept
{
    [Field] public Vector3 To { get; set; } = Vector3.UnitY;
    [Field] public float Radius { get; set; } = 0.1f;

    /// <summary>The radius at the far end, where that differs.</summary>
    [Field] public float? End { get; set; }

    protected override Vector4[] Way => [new(Vector3.Zero, Radius), new(To, End ?? Radius)];
}

/// <summary>A curve through points: a branch, a tail, a bow, a horn, a lock of hair.</summary>
public sealed class Tube : Swept
{
    /// <summary>x, y, z and radius of each.</summary>
    [Field]
    public Vector4[] Points
    {
        get;
        set => field = value.Length >= 2 ? value : throw new ArgumentException("at least two points are needed");
    } = [new(0, 0, 0, 0.1f), new(0, 1, 0, 0.1f)];

    protected override Vector4[] Way =>
        [.. Curves.Through(Points, closed: false).Select(point => point with { W = MathF.Max(0, point.W) })];
}
