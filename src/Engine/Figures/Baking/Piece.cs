using System.Numerics;
using System.Runtime.InteropServices;
using Tarnel.Engine.Graphics;

namespace Tarnel.Engine.Figures;

/// <summary>When a piece is drawn, and with what.</summary>
internal enum PieceKind { Opaque, Water, SeeThrough, Light }

/// <summary>The whole, what coarse shadows need of it, and what its outline does.</summary>
internal enum PieceShape { Full, Rough, Outline }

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
/// <param name="hasSimpleShapes">Whether outlines and coarse shadows are drawn with fewer corners.</param>
internal sealed class Piece(PieceKind kind, bool castsShadow, bool hasSimpleShapes)
{
    /// <summary>What the smallest cards have room for.</summary>
    public const int MostNodes = 48;

    /// <summary>Metres that are two pixels of coarse shadows.</summary>
    private const float Grain = 0.05f;

    private Mesh? _mesh;
    private ushort[] _roughIndices = [], _outlineIndices = [];

    public PieceKind Kind => kind;
    public bool CastsShadow => castsShadow;
    public bool HasPatterns { get; set; }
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

    /// <summary>Which indices of the mesh draw it. Those of the simpler shapes follow after its own.</summary>
    public (int First, int Count) IndicesOf(PieceShape shape) => shape switch
    {
        PieceShape.Rough when _roughIndices.Length > 0 => (Indices.Count, _roughIndices.Length),
        PieceShape.Outline when hasSimpleShapes => (Indices.Count + _roughIndices.Length, _outlineIndices.Length),
        _ => (0, Indices.Count),
    };

    public Mesh MeshOn(IGraphics graphics)
    {
        if (_mesh is not null) return _mesh;
        _mesh = graphics.CreateMesh(SolidCorner.Layout);
        _mesh.SetVertices<SolidCorner>(CollectionsMarshal.AsSpan(Corners));
        if (hasSimpleShapes)
        {
            _roughIndices = Roughen();
            _outlineIndices = [.. Indices.Where((_, i) => HasOutline(Corners[Indices[i - i % 3]]))];
        }
        _mesh.SetIndices([.. Indices, .. _roughIndices, .. _outlineIndices]);
        return _mesh;
    }

    public void ReleaseMesh()
    {
        _mesh?.Dispose();
        _mesh = null;
    }

    private static bool HasOutline(in SolidCorner corner) => (corner.Material >> 16 & 0xFF) > 0;

    /// <summary>Corners of a node that lie within one grain become one.</summary>
    private ushort[] Roughen()
    {
        var (known, same) = (new Dictionary<(float, Vector3), ushort>(Corners.Count), new ushort[Corners.Count]);
        for (var i = 0; i < same.Length; i++)
        {
            var place = (Corners[i].Node, Vector3.Round(Corners[i].Position / Grain));
            if (!known.TryGetValue(place, out same[i])) known[place] = same[i] = (ushort)i;
        }
        var left = new List<ushort>();
        for (var i = 0; i < Indices.Count; i += 3)
        {
            var (a, b, c) = (same[Indices[i]], same[Indices[i + 1]], same[Indices[i + 2]]);
            if (a != b && b != c && c != a) left.AddRange([a, b, c]);
        }
        return [.. left];
    }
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
