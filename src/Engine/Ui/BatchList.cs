/*
 * Turns the items of a canvas into batches and fills the meshes they draw from. Rebuild walks the
 * items once CanvasGeometry is arranged and spreads their corners over chunks, one mesh each. Send
 * then uploads everything after a rebuild, and otherwise just the corners changed since the last
 * call. Send has to follow Rebuild before the batches are drawn, since Rebuild itself uploads
 * nothing.
 */
using System.Runtime.InteropServices;
using Tarnel.Engine.Graphics;

namespace Tarnel.Engine.Ui;

/// <summary>Triangles that go to the graphics card in one order; or a canvas to draw at this point.</summary>
internal readonly record struct Batch(
    Mesh? Mesh, int First, int Count, Texture? Texture, Material? Material, Rect? Clip,
    Canvas? Canvas)
{
    /// <summary>
    /// Counts in the comparison that joins batches, so a graphic that fills the picture isn't
    /// merged with a neighbour that doesn't.
    /// </summary>
    public bool FillsPicture { get; init; }

    /// <summary>Whether nothing that was drawn before it can be seen.</summary>
    public bool IsCover => FillsPicture && Material is null && Texture is null or { IsOpaque: true };
}

/// <summary>Joins what neighbours in drawing order have in common, and keeps it on the graphics card.</summary>
internal sealed class BatchList : IDisposable
{
    private static readonly VertexLayout Layout = new(VertexPart.Float2, VertexPart.Float2, VertexPart.Color);

    private readonly List<Batch> _batches = [];
    private readonly List<Chunk> _chunks = [];
    private readonly GrowingArray<ushort> _indices = new();
    private int _usedChunks;
    private bool _isRebuilt;

    public ReadOnlySpan<Batch> Items => CollectionsMarshal.AsSpan(_batches);

    public void Rebuild(IGraphics graphics, IReadOnlyList<CanvasItem> items, CanvasGeometry geometry)
    {
        _batches.Clear();
        _indices.Clear();
        _usedChunks = 0;
        _isRebuilt = true;
        for (var i = 0; i < items.Count; i++)
        {
            var (graphic, canvas, around) = items[i];
            // A hidden graphic gets no batch, though its corners stay in the geometry. A canvas
            // with its own order is left out because CanvasList draws it by itself.
            if (graphic is { Drawn.IsVisible: true }) Add(graphics, graphic.Drawn, around.Clip, geometry);
            else if (canvas is { HasOwnOrder: false }) _batches.Add(new Batch(null, 0, 0, null, null, null, canvas));
        }
    }

    /// <summary>Hands over what has changed.</summary>
    public void Send(CanvasGeometry geometry)
    {
        // Taken even after a rebuild, so that the next change starts from an empty range.
        var (from, to) = geometry.TakeChanges();
        for (var i = 0; i < _usedChunks; i++)
        {
            var chunk = _chunks[i];
            if (_isRebuilt) chunk.Mesh.SetIndices(_indices.Items.Slice(chunk.FirstIndex, chunk.IndexCount));
            var (first, last) = _isRebuilt
                ? (chunk.FirstVertex, chunk.EndVertex)
                : (Math.Max(from, chunk.FirstVertex), Math.Min(to, chunk.EndVertex));
            // If corners 90 to 120 changed and the chunk holds 100 to 300, then 100 to 120 go to
            // place 0 of its mesh.
            if (last > first) chunk.Mesh.SetVertices(geometry.Corners[first..last], first - chunk.FirstVertex);
        }
        _isRebuilt = false;
    }

    public void Dispose()
    {
        foreach (var chunk in _chunks) chunk.Mesh.Dispose();
        _chunks.Clear();
        _batches.Clear();
        _usedChunks = 0;
    }

    private void Add(IGraphics graphics, in DrawnSpan span, Rect? clip, CanvasGeometry geometry)
    {
        var chunk = ChunkFor(graphics, span);
        var from = geometry.Indices.Slice(span.FirstIndex, span.IndexCount);
        var offset = span.FirstVertex - chunk.FirstVertex;
        var first = chunk.IndexCount;
        var to = _indices.Add(span.IndexCount);
        // A graphic counts from its own first corner, the mesh from the chunk's: in a chunk that
        // begins at corner 1000, a graphic at 1200 gets 200 added.
        for (var i = 0; i < from.Length; i++) to[i] = (ushort)(from[i] + offset);
        chunk.IndexCount += span.IndexCount;
        foreach (var part in geometry.Parts.Slice(span.FirstPart, span.PartCount))
        {
            Add(new Batch(chunk.Mesh, first, part.IndexCount, part.Texture, part.Material, clip, null)
            {
                FillsPicture = span.FillsPicture && span.PartCount == 1,
            });
            first += part.IndexCount;
        }
    }

    private void Add(in Batch batch)
    {
        if (_batches.Count > 0)
        {
            var last = _batches[^1];
            // Batches that differ in nothing but their range can be drawn as one: indices 0 to 6
            // and the 6 after them become a batch of 12. The new indices follow directly, as any
            // batch between would be the last one here.
            if (last with { First = batch.First, Count = batch.Count } == batch)
            {
                _batches[^1] = last with { Count = last.Count + batch.Count };
                return;
            }
        }
        _batches.Add(batch);
    }

    private Chunk ChunkFor(IGraphics graphics, in DrawnSpan span)
    {
        var end = span.FirstVertex + span.VertexCount;
        // Hidden graphics in between use up room too, because a chunk is an unbroken run of
        // corners.
        if (_usedChunks > 0 && end - _chunks[_usedChunks - 1].FirstVertex <= Mesh.MostVertices)
        {
            _chunks[_usedChunks - 1].EndVertex = end;
            return _chunks[_usedChunks - 1];
        }
        if (_usedChunks == _chunks.Count) _chunks.Add(new Chunk(graphics.CreateMesh(Layout)));
        var chunk = _chunks[_usedChunks++];
        (chunk.FirstVertex, chunk.EndVertex) = (span.FirstVertex, end);
        (chunk.FirstIndex, chunk.IndexCount) = (_indices.Count, 0);
        return chunk;
    }

    /// <summary>As many corners as one mesh can hold.</summary>
    private sealed class Chunk(Mesh mesh)
    {
        public Mesh Mesh { get; } = mesh;
        public int FirstVertex, EndVertex, FirstIndex, IndexCount;
    }
}
