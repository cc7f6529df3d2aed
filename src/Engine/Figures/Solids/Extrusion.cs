namespace Tarnel.Engine.Figures;

/// <summary>An outline in x and y, given a depth: a blade, a wing, a gable, a sign.</summary>
public sealed class Extrusion : Solid
{
    /// <summary>The outline, either way round; it must not cross itself.</summary>
    [Field]
    public Vector2[] Points
    {
        get;
        set => field = value.Length >= 3 ? value : throw new ArgumentException("at least three points are needed");
    } = [new(-0.5f, 0), new(0.5f, 0), new(0, 1)];

    [Field] public float Depth { get; set; } = 0.1f;

    /// <summary>How far from the outline both faces begin to slope to a sharp edge.</summary>
    [Field] public float Edge { get; set; }

    /// <summary>Draws a curve through the points.</summary>
    [Field] public bool Curved { get; set; }

    protected override float Crease => Curved ? 40 : 10;

    protected override void Build(Surface surface)
    {
        var written = Points.Select(point => new Vector4(point, 0, 0)).ToArray();
        var outline = (Curved ? Curves.Through(written, closed: true) : written).Select(p => p.AsVector2()).ToArray();
        if (Polygons.Area(outline) < 0) Array.Reverse(outline);
        var face = Polygons.Inset(outline, Edge);
        var (back, front) = (Ring(face, -Depth / 2), Ring(face, Depth / 2));
        surface.AddRings(Edge > 0 ? [back, Ring(outline, 0), front] : [back, front]);
        foreach (var (a, b, c) in Polygons.Triangles(outline))
        {
            surface.AddTriangle(front[a], front[b], front[c]);
            surface.AddTriangle(back[a], back[c], back[b]);
        }
    }

    private static Vector3[] Ring(Vector2[] outline, float z) =>
        [.. outline.Append(outline[0]).Select(point => new Vector3(point, z))];
}
