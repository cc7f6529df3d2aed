/*
 * Keeps one mesh on the graphics card: a vertex array with a buffer of corners and one of indices.
 * Both buffers start at zero bytes, are made by the first write that needs room, and are replaced
 * by larger ones when a write doesn't fit. The vertex array remembers the index buffer and how
 * corners are read, so each new buffer has to be tied to it again.
 */
using Raylib_cs;
using Tarnel.Engine.Graphics;

namespace Tarnel.Engine.Raylib;

internal sealed unsafe class RaylibMesh(VertexLayout layout) : Graphics.Mesh
{
    private const int FloatType = 0x1406, ByteType = 0x1401;

    private uint _vertices, _indices;
    private int _vertexBytes, _indexBytes;

    public uint Id { get; } = Rlgl.LoadVertexArray();

    /// <summary>
    /// The card notes an index buffer in whichever vertex array is bound, so this one is bound
    /// around both making and filling it.
    /// </summary>
    public override void SetIndices(ReadOnlySpan<ushort> indices)
    {
        var needed = indices.Length * sizeof(ushort);
        fixed (ushort* data = indices)
        {
            if (needed > _indexBytes)
            {
                _indexBytes = Grown(needed);
                Rlgl.EnableVertexArray(Id);
                if (_indices != 0) Rlgl.UnloadVertexBuffer(_indices);
                _indices = Rlgl.LoadVertexBufferElement(null, _indexBytes, true);
                Rlgl.DisableVertexArray();
            }
            Rlgl.EnableVertexArray(Id);
            Rlgl.UpdateVertexBufferElements(_indices, data, needed, 0);
            Rlgl.DisableVertexArray();
        }
    }

    protected override void WriteVertices(ReadOnlySpan<byte> data, int offset)
    {
        if (offset + data.Length > _vertexBytes)
        {
            // A new buffer starts without the old contents, so only a write from the start may
            // cause one. After 300 bytes there is room for 512: 100 more at 400 fit, at 450 they
            // throw.
            if (offset > 0) throw new InvalidOperationException("All corners must be written before a part of them");
            ReplaceVertices(_vertexBytes = Grown(data.Length));
        }
        fixed (byte* bytes = data) Rlgl.UpdateVertexBuffer(_vertices, bytes, data.Length, offset);
    }

    public override void Dispose()
    {
        Rlgl.UnloadVertexArray(Id);
        foreach (var buffer in (ReadOnlySpan<uint>)[_vertices, _indices])
        {
            if (buffer != 0) Rlgl.UnloadVertexBuffer(buffer);
        }
        _vertices = _indices = 0;
    }

    private void ReplaceVertices(int size)
    {
        if (_vertices != 0) Rlgl.UnloadVertexBuffer(_vertices);
        Rlgl.EnableVertexArray(Id);
        _vertices = Rlgl.LoadVertexBuffer(null, size, true);
        var (location, offset) = (0u, 0);
        // Locations follow the order of the layout's parts, and offsets add up their sizes. A
        // colour is four bytes read as 0 to 1; other parts have one float more than their enum
        // value.
        foreach (var part in layout.Parts)
        {
            var isColor = part == VertexPart.Color;
            Rlgl.SetVertexAttribute(
                location, isColor ? 4 : (int)part + 1, isColor ? ByteType : FloatType, isColor, layout.Size, offset);
            Rlgl.EnableVertexAttribute(location);
            offset += VertexLayout.SizeOf(part);
            location++;
        }
        Rlgl.DisableVertexArray();
    }

    /// <summary>
    /// 300 becomes 512, while 512 stays, so a mesh that grows little by little seldom needs a new
    /// buffer.
    /// </summary>
    private static int Grown(int bytes) => (int)BitOperations.RoundUpToPowerOf2((uint)bytes);
}
