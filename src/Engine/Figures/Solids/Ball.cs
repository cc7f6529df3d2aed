/*
 * Stacks rings from the bottom pole to the top and lets the surface join them into a closed skin,
 * stretched by a radius for each axis.
 */
namespace Tarnel.Engine.Figures;

/// <summary>A ball around its origin; three different radii make an egg or a lentil.</summary>
public sealed class Ball : Solid
{
    [Field] public Vector3 Radius { get; set; } = new(0.5f);

    protected override float Crease => 100;

    protected override void Build(Surface surface)
    {
        var sides = SidesFor(surface, MathF.Max(Radius.X, MathF.Max(Radius.Y, Radius.Z)));
        var rows = Math.Max(3, sides * 2 / 3);
        List<Vector3[]> rings = [];
        for (var row = 0; row <= rows; row++)
        {
            // The first and last rows shrink to a point, where the surface merges the corners and
            // drops empty triangles, so no caps are needed.
            var (outward, down) = MathF.SinCos(MathF.PI * row / rows);
            rings.Add([.. Curves.Circle(outward, -down, sides).Select(point => point * Radius)]);
        }
        surface.AddRings(rings);
    }
}
