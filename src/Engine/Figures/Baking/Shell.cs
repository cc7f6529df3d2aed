using System.Numerics;

namespace Tarnel.Engine.Figures;

/// <summary>
/// A solid's surface ready to be shaded: corners are split where an edge is sharp or a pattern breaks.
/// </summary>
internal sealed class Shell
{
    /// <param name="Hull">Where it goes when the solid is blown up for its outline; the same on both sides of an
    /// edge.</param>
    public readonly record struct Corner(Vector3 Position, Vector3 Normal, Vector3 Hull, Vector2 Uv, float Share);

    /// <param name="crease">Faces that meet at fewer degrees than this are shaded as one curve.</param>
    public Shell(Surface surface, float crease, Pattern pattern)
    {
        var points = surface.Points;
        var faces =
            surface.Triangles.ConvertAll(t => Vector3.Cross(points[t.B] - points[t.A], points[t.C] - points[t.A]));
        var directions = faces.ConvertAll(Curves.Direction);
        var around = FacesAround(surface);
        var made = new List<int>?[points.Count];
        var least = MathF.Cos(float.DegreesToRadians(crease));
        for (var face = 0; face < faces.Count; face++)
        {
            var (a, b, c) = surface.Triangles[face];
            foreach (var point in (ReadOnlySpan<int>)[a, b, c])
            {
                // By area, so that a large face stays flat beside its narrow bevel.
                var (normal, hull) = (Vector3.Zero, Vector3.Zero);
                foreach (var other in around[point])
                {
                    hull += directions[other];
                    if (Vector3.Dot(directions[other], directions[face]) >= least) normal += faces[other];
                }
                var uv = UvOf(points[point], directions[face], pattern);
                var corner = new Corner(
                    points[point], Curves.Direction(normal), Curves.Direction(hull), uv, surface.Shares[point]);
                Indices.Add(IndexOf(corner, made[point] ??= []));
            }
        }
    }

    public List<Corner> Corners { get; } = [];
    public List<int> Indices { get; } = [];

    private int IndexOf(in Corner corner, List<int> atItsPlace)
    {
        foreach (var index in atItsPlace)
        {
            var known = Corners[index];
            if (Vector3.Dot(known.Normal, corner.Normal) > 0.999f && Vector2.Distance(known.Uv, corner.Uv) < 0.001f)
            {
                return index;
            }
        }
        atItsPlace.Add(Corners.Count);
        Corners.Add(corner);
        return Corners.Count - 1;
    }

    private static List<int>[] FacesAround(Surface surface)
    {
        List<int>[] around = [.. surface.Points.Select(_ => new List<int>(6))];
        for (var face = 0; face < surface.Triangles.Count; face++)
        {
            var (a, b, c) = surface.Triangles[face];
            foreach (var point in (ReadOnlySpan<int>)[a, b, c]) around[point].Add(face);
        }
        return around;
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
