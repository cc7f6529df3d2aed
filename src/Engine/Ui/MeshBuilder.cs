using System.Numerics;

namespace Tarnel.Engine.Ui;

/// <summary>One corner of a triangle of the user interface.</summary>
public readonly record struct UiVertex(Vector2 Position, Vector2 Uv, Color Color);

/// <summary>Collects the triangles of a graphic.</summary>
public sealed class MeshBuilder
{
    public List<UiVertex> Vertices { get; } = [];
    public List<int> Indices { get; } = [];

    public void AddQuad(Rect place, Rect uv, Color color)
    {
        var first = Vertices.Count;
        Vertices.Add(new UiVertex(place.Min, uv.Min, color));
        Vertices.Add(new UiVertex(new Vector2(place.X, place.Max.Y), new Vector2(uv.X, uv.Max.Y), color));
        Vertices.Add(new UiVertex(place.Max, uv.Max, color));
        Vertices.Add(new UiVertex(new Vector2(place.Max.X, place.Y), new Vector2(uv.Max.X, uv.Y), color));
        Indices.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
    }

    public void Clear()
    {
        Vertices.Clear();
        Indices.Clear();
    }
}
