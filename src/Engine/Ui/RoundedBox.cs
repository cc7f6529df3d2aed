namespace Tarnel.Engine.Ui;

/// <summary>A box with round corners and, if asked for, a border or a soft edge; sharp at every size.</summary>
public sealed class RoundedBox : Graphic
{
    private float _radius = 12;
    private float _border;
    private Color _borderColor = Color.Black;
    private float _softness;

    [Field] public float Radius { get => _radius; set => Set(ref _radius, value); }

    /// <summary>Width of the border, which lies inside the rectangle.</summary>
    [Field] public float Border { get => _border; set => Set(ref _border, value); }
    [Field] public Color BorderColor { get => _borderColor; set => Set(ref _borderColor, value); }

    /// <summary>Over how wide a band the edge fades, half of it outside: for shadows and glows.</summary>
    [Field] public float Softness { get => _softness; set => Set(ref _softness, value); }

    // A shadow fades slowly at both ends of its band; a sharp edge needs the ends alone.
    private const int SoftRings = 6;

    public override bool ShowsAt(Vector2 local)
    {
        var rect = Object.Rect.LocalRect;
        var radius = RadiusIn(rect);
        var corner = Vector2.Abs(local - rect.Center) - rect.Size / 2 + new Vector2(radius);
        return Vector2.Max(corner, Vector2.Zero).Length() <= radius;
    }

    public override void Build(MeshBuilder mesh)
    {
        var rect = Object.Rect.LocalRect;
        var radius = RadiusIn(rect);
        var pixel = 1 / Math.Max(Canvas?.ScaleFactor ?? 1, 0.01f);
        var fade = Math.Max(_softness, pixel) / 2;
        var steps = Math.Clamp((int)MathF.Sqrt((radius + fade) / pixel) + 1, 2, 12);

        var edge = _border > 0 ? _borderColor * new Color(1, 1, 1, Color.A) : Color;
        var rings = _softness > 0 ? SoftRings : 1;
        for (var i = 0; i <= rings; i++)
        {
            var k = (float)i / rings;
            AddRing(mesh, rect, radius, fade * (2 * k - 1), steps, edge.WithAlpha(edge.A * k * k * (3 - 2 * k)));
        }
        if (_border > 0)
        {
            AddRing(mesh, rect, radius, Math.Max(_border - fade, fade), steps, edge);
            AddRing(mesh, rect, radius, _border + fade, steps, Color);
        }
        Fill(mesh, mesh.VertexCount - 4 * (steps + 1), steps);
    }

    private float RadiusIn(Rect rect) => Math.Clamp(_radius, 0, Math.Min(rect.Width, rect.Height) / 2);

    /// <summary>
    /// Fills the round corners, then what lies between them. A single fan would be quicker to write, but its triangles are
    /// so thin that each pixel is worked on for several of them.
    /// </summary>
    private static void Fill(MeshBuilder mesh, int first, int steps)
    {
        var last = first + 4 * (steps + 1) - 1;
        for (var start = first; start < last; start += steps + 1)
        {
            for (var i = 2; i <= steps; i++) mesh.AddTriangle(start, start + i - 1, start + i);
        }
        AddQuad(first, first + steps, first + steps + 1, first + 2 * steps + 1);
        AddQuad(first, first + 2 * steps + 1, first + 2 * steps + 2, last);
        AddQuad(first + 2 * steps + 2, first + 3 * steps + 2, first + 3 * steps + 3, last);

        void AddQuad(int a, int b, int c, int d)
        {
            mesh.AddTriangle(a, b, c);
            mesh.AddTriangle(a, c, d);
        }
    }

    /// <summary>
    /// Adds the corners of an outline inside the rectangle's own, and joins them with those of the last one.
    /// </summary>
    private static void AddRing(MeshBuilder mesh, Rect rect, float radius, float inset, int steps, Color color)
    {
        var first = mesh.VertexCount;
        var count = 4 * (steps + 1);
        var center = rect.Size / 2 - new Vector2(Math.Max(radius, inset));
        center = Vector2.Max(center, Vector2.Zero);
        var reach = Math.Max(radius - inset, 0);
        for (var i = 0; i < count; i++)
        {
            var quarter = i / (steps + 1);
            var angle = (quarter + i % (steps + 1) / (float)steps) * MathF.PI / 2;
            var side = new Vector2(quarter is 0 or 3 ? 1 : -1, quarter < 2 ? 1 : -1);
            var point = rect.Center + center * side + new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * reach;
            mesh.AddVertex(point, new Vector2(0.5f), color);
        }
        if (first == 0) return;
        for (var i = 0; i < count; i++)
        {
            var next = (i + 1) % count;
            mesh.AddTriangle(first - count + i, first - count + next, first + next);
            mesh.AddTriangle(first - count + i, first + next, first + i);
        }
    }
}
