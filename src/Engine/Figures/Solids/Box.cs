/*
 * Builds a box from level rings, one quarter turn of edge at the bottom and one at the top; the
 * surface joins them into walls and closes both ends.
 */
namespace Tarnel.Engine.Figures;

/// <summary>A box around its origin, with sharp or rounded edges.</summary>
public sealed class Box : Solid
{
    [Field] public Vector3 Size { get; set; } = Vector3.One;

    /// <summary>The radius of its edges.</summary>
    [Field] public float Round { get; set; }

    /// <summary>Width and depth of its top as parts of those of its bottom: "1 0" makes a roof.</summary>
    [Field] public Vector2 Taper { get; set; } = Vector2.One;

    protected override float Crease => Round > 0 ? 50 : 20;

    protected override void Build(Surface surface)
    {
        var half = Size / 2;
        // A radius above half the shortest side would turn the flat parts inside out.
        var radius = MathF.Min(Round, MathF.Min(half.X, MathF.Min(half.Y, half.Z)));
        var steps = radius switch { < 0.025f => 1, < 0.2f => 2, _ => 3 };
        List<Vector3[]> rings = [];
        foreach (var end in (int[])[-1, 1])
        {
            for (var step = 0; step <= steps; step++)
            {
                // The angle runs from -90 to 0 degrees below and from 0 to 90 above, so rings
                // rise: with height 1 and radius 0.1 they lie at -0.5, -0.47, -0.4, then 0.4,
                // 0.47, 0.5.
                var (up, outward) = MathF.SinCos(MathF.PI / 2 * (end < 0 ? step - steps : step) / steps);
                rings.Add(Ring(end * (half.Y - radius) + up * radius, radius, outward * radius, steps));
            }
        }
        surface.AddRings(rings, capped: true);
    }

    private Vector3[] Ring(float y, float inset, float radius, int steps)
    {
        // From 1 at the bottom to Taper at the top; a 0 there flattens the top ring into a ridge.
        var narrowing = Vector2.Lerp(Vector2.One, Taper, y / Size.Y + 0.5f);
        var inner = new Vector2(Size.X / 2 - inset, Size.Z / 2 - inset);
        List<Vector3> ring = [];
        for (var corner = 0; corner < 4; corner++)
        {
            var center = inner * new Vector2(corner < 2 ? 1 : -1, corner is 0 or 3 ? 1 : -1);
            for (var step = 0; step <= steps; step++)
            {
                var (x, z) = MathF.SinCos(MathF.PI / 2 * (corner + (float)step / steps));
                var point = (center + new Vector2(x, z) * radius) * narrowing;
                ring.Add(new Vector3(point.X, y, point.Y));
            }
        }
        // The first corner comes again because rings are joined only between neighbours; the caps'
        // centre skips it.
        return [.. ring, ring[0]];
    }
}
