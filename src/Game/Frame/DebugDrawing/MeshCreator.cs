namespace Tarnel;

/// <summary>A corner of a debug shape; the tangent's w says whether its picture is mirrored.</summary>
public record struct DebugVertex(Vector3 Position, Vector2 Uv, Vector3 Normal = default, Vector4 Tangent = default);

public sealed record DebugMesh(DebugVertex[] Vertices, ushort[] Triangles);

/// <summary>Builds a box from -1 to 1 whose faces are halved again and again, and a ball by blowing that up.</summary>
public sealed class MeshCreator
{
    /// <summary>Outwards, and to the right as seen from outside.</summary>
    private static readonly (Vector3 Out, Vector3 Right)[] Faces =
    [
        (Vector3.UnitZ, -Vector3.UnitX), (Vector3.UnitX, Vector3.UnitZ), (-Vector3.UnitZ, Vector3.UnitX),
        (-Vector3.UnitX, -Vector3.UnitZ), (Vector3.UnitY, -Vector3.UnitX), (-Vector3.UnitY, Vector3.UnitX),
    ];

    private static readonly Vector2[] FaceCorners = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)];

    private readonly List<DebugVertex> _vertices = [];
    private readonly Dictionary<(int, int), int> _middles = [];

    public DebugMesh CreateCube(int subdivisions) => Create(subdivisions, position => position);

    public DebugMesh CreateSphere(int subdivisions) => Create(subdivisions, Vector3.Normalize);

    /// <summary>Each corner gets the mean of the normals and tangents of the triangles around it.</summary>
    public static void RecalculateTangents(DebugMesh mesh)
    {
        var vertices = mesh.Vertices;
        var sums = new (Vector3 Normal, Vector3 AlongU, Vector3 AlongV)[vertices.Length];
        foreach (var triangle in mesh.Triangles.Chunk(3))
        {
            var (a, b, c) = (vertices[triangle[0]], vertices[triangle[1]], vertices[triangle[2]]);
            var (toB, toC, uvB, uvC) = (b.Position - a.Position, c.Position - a.Position, b.Uv - a.Uv, c.Uv - a.Uv);
            var area = uvB.X * uvC.Y - uvC.X * uvB.Y;
            foreach (var corner in triangle)
            {
                sums[corner].Normal += Vector3.Cross(toB, toC);
                sums[corner].AlongU += (toB * uvC.Y - toC * uvB.Y) / area;
                sums[corner].AlongV += (toC * uvB.X - toB * uvC.X) / area;
            }
        }
        for (var i = 0; i < vertices.Length; i++)
        {
            var (normal, alongU) = (sums[i].Normal.Normalized(), sums[i].AlongU);
            var side = Vector3.Dot(Vector3.Cross(normal, alongU), sums[i].AlongV) < 0 ? -1 : 1;
            vertices[i].Normal = normal;
            vertices[i].Tangent = new Vector4((alongU - normal * Vector3.Dot(normal, alongU)).Normalized(), side);
        }
    }

    private DebugMesh Create(int subdivisions, Func<Vector3, Vector3> shape)
    {
        _vertices.Clear();
        _middles.Clear();
        int[] triangles = [.. Faces.SelectMany(face => AddFace(face.Out, face.Right))];
        for (var i = 0; i < subdivisions; i++)
        {
            triangles = [.. triangles.Chunk(3).SelectMany(t => Quarter(t[0], t[1], t[2]))];
        }
        var mesh = new DebugMesh(
            [.. _vertices.Select(vertex => vertex with { Position = shape(vertex.Position) })],
            [.. triangles.Select(index => checked((ushort)index))]);
        RecalculateTangents(mesh);
        return mesh;
    }

    private int[] AddFace(Vector3 outward, Vector3 right)
    {
        var (first, up) = (_vertices.Count, Vector3.Cross(right, outward));
        _vertices.AddRange(
            FaceCorners.Select(uv => new DebugVertex(outward + right * (2 * uv.X - 1) + up * (2 * uv.Y - 1), uv)));
        return [first, first + 1, first + 2, first + 2, first + 3, first];
    }

    private int[] Quarter(int a, int b, int c)
    {
        var (ab, bc, ca) = (MiddleOf(a, b), MiddleOf(b, c), MiddleOf(c, a));
        return [a, ab, ca, b, bc, ab, c, ca, bc, ab, bc, ca];
    }

    private int MiddleOf(int a, int b)
    {
        var edge = (Math.Min(a, b), Math.Max(a, b));
        if (_middles.TryGetValue(edge, out var known)) return known;
        _vertices.Add(new DebugVertex((_vertices[a].Position + _vertices[b].Position) / 2,
            (_vertices[a].Uv + _vertices[b].Uv) / 2));
        return _middles[edge] = _vertices.Count - 1;
    }
}
