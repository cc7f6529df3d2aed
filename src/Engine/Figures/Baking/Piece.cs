using System.Runtime.InteropServices;
using Tarnel.Engine.Graphics;

namespace Tarnel.Engine.Figures;

/// <summary>When a piece is drawn, and with what.</summary>
internal enum PieceKind { Opaque, Water, SeeThrough, Light }

/// <summary>A corner as the graphics card gets it.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct SolidCorner
{
    public static readonly VertexLayout Layout = new(
        VertexPart.Float4, VertexPart.Float3, VertexPart.Float2,
        VertexPart.Color, VertexPart.Color, VertexPart.Color, VertexPart.Color);

    public Vector3 Position;

    /// <summary>Its place among the nodes of its piece.</summary>
    public float Node;
    public Vector3 Normal;
    public Vector2 Uv;
    public uint Color;

    /// <summary>Glow, gloss, outline and sway.</summary>
    public uint Material;
    public uint Hull;

    /// <summary>The strength of each of the four patterns.</summary>
    public uint Patterns;
}

/// <summary>As many solids of a model as one order to the graphics card draws.</summary>
internal sealed class Piece(PieceKind kind, bool castsShadow, bool isFigure)
{
    /// <summary>What the smallest cards have room for.</summary>
    public const int MostNodes = 48;

    private Mesh? _mesh;
    private ushort[] _outlined = [];

    public PieceKind Kind => kind;
    public bool CastsShadow => castsShadow;

    /// <summary>Whether any of it has a pattern or, in scenery, a highlight.</summary>
    public bool HasDetail { get; set; }

    /// <summary>Whether it lies below all else.</summary>
    public bool IsGround { get; init; }

    /// <summary>In a figure: the same with fewer corners, for where it is small in the picture.</summary>
    public Piece? Simple { get; set; }

    public List<SolidCorner> Corners { get; } = [];
    public List<ushort> Indices { get; } = [];

    /// <summary>The numbers of the model's nodes that move it.</summary>
    public List<int> Nodes { get; } = [];

    /// <summary>The box around it at rest, in the model's space.</summary>
    public Vector3 Min { get; private set; } = new(float.MaxValue);
    public Vector3 Max { get; private set; } = new(float.MinValue);

    public bool HasRoomFor(int corners, int node) =>
        Corners.Count + corners <= Mesh.MostVertices && (Nodes.Count < MostNodes || Nodes.Contains(node));

    public void Enclose(Vector3 point) => (Min, Max) = (Vector3.Min(Min, point), Vector3.Max(Max, point));

    /// <summary>
    /// Puts what is near to a camera that looks along z, as most do, before what it hides: the light of a pixel that is
    /// covered later is worked out for nothing.
    /// </summary>
    public void SortFromFront()
    {
        var triangles = MemoryMarshal.Cast<ushort, Triangle>(CollectionsMarshal.AsSpan(Indices));
        var ends = new float[triangles.Length];
        for (var i = 0; i < ends.Length; i++)
        {
            var (a, b, c) = triangles[i];
            ends[i] = MathF.Max(Corners[a].Position.Z, MathF.Max(Corners[b].Position.Z, Corners[c].Position.Z));
        }
        ends.AsSpan().Sort(triangles);
    }

    /// <summary>Which indices of the mesh draw it. Those of the solids that have an outline follow after its own.</summary>
    public (int First, int Count) IndicesOf(bool isOutline) =>
        isOutline ? (Indices.Count, _outlined.Length) : (0, Indices.Count);

    public Mesh MeshOn(IGraphics graphics)
    {
        if (_mesh is not null) return _mesh;
        _mesh = graphics.CreateMesh(SolidCorner.Layout);
        _mesh.SetVertices<SolidCorner>(CollectionsMarshal.AsSpan(Corners));
        if (isFigure) _outlined = [.. Indices.Where((_, i) => HasOutline(Corners[Indices[i - i % 3]]))];
        _mesh.SetIndices([.. Indices, .. _outlined]);
        return _mesh;
    }

    public void ReleaseMesh()
    {
        _mesh?.Dispose();
        _mesh = null;
        Simple?.ReleaseMesh();
    }

    private static bool HasOutline(in SolidCorner corner) => (corner.Material >> 16 & 0xFF) > 0;

    private readonly record struct Triangle(ushort A, ushort B, ushort C);
}

/// <summary>
/// The merged solids of a model, shared by all its copies. They are on the graphics card while one lives.
/// </summary>
internal sealed class ModelShape(Piece[] pieces)
{
    private int _uses;

    public Piece[] Pieces => pieces;

    public void Use() => _uses++;

    public void Release()
    {
        if (--_uses > 0) return;
        foreach (var piece in pieces) piece.ReleaseMesh();
    }
}
