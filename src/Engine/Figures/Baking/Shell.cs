namespace Tarnel.Engine.Figures;

/// <summary>
/// A solid's surface ready to be shaded: corners are split where an edge is sharp or a pattern breaks.
/// </summary>
internal sealed class Shell
{
    /// <param name="Hull">Where it goes when the solid is blown up for its outline; the same on both sides of an
    /// edge.</param>
    public readonly record struct Corner(Vector3 Position, Vector3 Normal, Vector3 Hull, Vector2 Uv, float Share);

    // The first corner made for each point, and after each corner the next one there; -1 ends the row.
    private readonly int[] _first;
    private readonly List<int> _next = [];

    /// <param name="crease">Faces that meet at fewer degrees than this are shaded as one curve.</param>
    public Shell(Surface surface, float crease, Pattern pattern)
    {
        var (points, triangles) = (surface.Points, surface.Triangles);
        var (faces, directions) = (new Vector3[triangles.Count], new Vector3[triangles.Count]);
        for (var face = 0; face < faces.Length; face++)
        {
            var (a, b, c) = triangles[face];
            faces[face] = Vector3.Cross(points[b] - points[a], points[c] - points[a]);
            directions[face] = Curves.Direction(faces[face]);
        }
        var (starts, around) = FacesAround(points.Count, triangles);
        var least = MathF.Cos(float.DegreesToRadians(crease));
        Array.Fill(_first = new int[points.Count], -1);
        (Indices.Capacity, Corners.Capacity, _next.Capacity) = (faces.Length * 3, points.Count, points.Count);
        for (var face = 0; face < faces.Length; face++)
        {
            var (a, b, c) = triangles[face];
            foreach (var point in (ReadOnlySpan<int>)[a, b, c])
            {
                // By area, so that a large face stays flat beside its narrow bevel.
                var (normal, hull) = (Vector3.Zero, Vector3.Zero);
                foreach (var other in around.AsSpan(starts[point]..starts[point + 1]))
                {
                    hull += directions[other];
                    if (Vector3.Dot(directions[other], directions[face]) >= least) normal += faces[other];
                }
                var uv = UvOf(points[point], directions[face], pattern);
                Indices.Add(IndexOf(point, new Corner(
                    points[point], Curves.Direction(normal), Curves.Direction(hull), uv, surface.Shares[point])));
            }
        }
    }

    public List<Corner> Corners { get; } = [];
    public List<int> Indices { get; } = [];

    private int IndexOf(int point, in Corner corner)
    {
        for (var index = _first[point]; index >= 0; index = _next[index])
        {
            var known = Corners[index];
            if (Vector3.Dot(known.Normal, corner.Normal) > 0.999f && Vector2.Distance(known.Uv, corner.Uv) < 0.001f)
                return index;
        }
        _next.Add(_first[point]);
        Corners.Add(corner);
        return _first[point] = Corners.Count - 1;
    }

    /// <summary>The faces at each point, in one row, and where those of a point begin.</summary>
    private static (int[] Starts, int[] Faces) FacesAround(int points, List<(int A, int B, int C)> triangles)
    {
        var (starts, faces) = (new int[points + 1], new int[triangles.Count * 3]);
        foreach (var (a, b, c) in triangles)
        {
            starts[a]++;
            starts[b]++;
            starts[c]++;
        }
        for (var (point, sum) = (0, 0); point <= points; point++) starts[point] = sum += starts[point];
        for (var face = triangles.Count - 1; face >= 0; face--)
        {
            var (a, b, c) = triangles[face];
            faces[--starts[a]] = faces[--starts[b]] = faces[--starts[c]] = face;
        }
        return (starts, faces);
    }

    /// <summary>In metres. Rows run level on every face; blotches need no direction and have no seams.</summary>
    private static Vector2 UvOf(Vector3 point, Vector3 face, Pattern pattern)
    {
        if (pattern == Pattern.None) return Vector2.Zero;
        if (pattern == Pattern.Blotches) return new Vector2(point.X + 0.6f * point.Y, point.Z + 0.8f * point.Y);
        if (MathF.Abs(face.Y) > 0.97f) return new Vector2(point.X, point.Z);
        var level = Vector3.Normalize(Vector3.Cross(face, Vector3.UnitY));
        return new Vector2(Vector3.Dot(point, level), Vector3.Dot(point, Vector3.Cross(level, face)));
    }
}
