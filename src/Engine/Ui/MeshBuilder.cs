using System.Runtime.InteropServices;
using Tarnel.Engine.Graphics;

namespace Tarnel.Engine.Ui;

/// <summary>One corner of a triangle of the user interface; texture coordinates count from the lower left.</summary>
public readonly record struct UiVertex(Vector2 Position, Vector2 Uv, uint Color)
{
    public UiVertex(Vector2 position, Vector2 uv, Color color) : this(position, uv, color.Packed) { }
}

/// <summary>Triangles of one graphic that share a texture.</summary>
internal readonly record struct MeshPart(Texture? Texture, Material? Material, int IndexCount);

/// <summary>Collects the triangles of a graphic. One serves all: nothing is allocated once it has grown.</summary>
public sealed class MeshBuilder
{
    private readonly List<UiVertex> _vertices = [];
    private readonly List<ushort> _indices = [];
    private readonly List<MeshPart> _parts = [];
    private Texture? _texture;
    private Material? _material;
    private int _partStart;

    public int VertexCount => _vertices.Count;
    public ReadOnlySpan<UiVertex> Vertices => CollectionsMarshal.AsSpan(_vertices);
    public ReadOnlySpan<ushort> Indices => CollectionsMarshal.AsSpan(_indices);

    internal ReadOnlySpan<MeshPart> Parts
    {
        get
        {
            EndPart();
            return CollectionsMarshal.AsSpan(_parts);
        }
    }

    /// <summary>The picture of the triangles that follow; none leaves plain colours.</summary>
    public Texture? Texture
    {
        get => _texture;
        set
        {
            if (_texture == value) return;
            EndPart();
            _texture = value;
        }
    }

    public void AddVertex(Vector2 position, Vector2 uv, Color color) =>
        _vertices.Add(new UiVertex(position, uv, color));

    /// <summary>Joins three corners by their numbers.</summary>
    public void AddTriangle(int a, int b, int c)
    {
        _indices.Add((ushort)a);
        _indices.Add((ushort)b);
        _indices.Add((ushort)c);
    }

    public void AddQuad(Rect place, Rect uv, Color color)
    {
        var packed = color.Packed;
        AddQuad(
            new UiVertex(place.Min, uv.Min, packed),
            new UiVertex(new Vector2(place.X, place.Max.Y), new Vector2(uv.X, uv.Max.Y), packed),
            new UiVertex(place.Max, uv.Max, packed),
            new UiVertex(new Vector2(place.Max.X, place.Y), new Vector2(uv.Max.X, uv.Y), packed));
    }

    /// <summary>Adds four corners, in their order around the quad.</summary>
    public void AddQuad(in UiVertex a, in UiVertex b, in UiVertex c, in UiVertex d)
    {
        var first = _vertices.Count;
        _vertices.Add(a);
        _vertices.Add(b);
        _vertices.Add(c);
        _vertices.Add(d);
        AddTriangle(first, first + 1, first + 2);
        AddTriangle(first, first + 2, first + 3);
    }

    public void Clear()
    {
        _vertices.Clear();
        _indices.Clear();
        _parts.Clear();
        (_texture, _material, _partStart) = (null, null, 0);
    }

    internal void Begin(Material? material)
    {
        Clear();
        _material = material;
    }

    private void EndPart()
    {
        if (_indices.Count > _partStart) _parts.Add(new MeshPart(_texture, _material, _indices.Count - _partStart));
        _partStart = _indices.Count;
    }
}
