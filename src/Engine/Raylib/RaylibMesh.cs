using System.Numerics;
using Raylib_cs;
using Tarnel.Engine.Graphics;

namespace Tarnel.Engine.Raylib;

internal sealed unsafe class RaylibMesh : Graphics.Mesh
{
    private const int FloatType = 0x1406, ByteType = 0x1401;

    private readonly VertexLayout _layout;
    private uint _vertices, _indices;
    private int _vertexBytes, _indexBytes;

    public RaylibMesh(VertexLayout layout)
    {
        _layout = layout;
        Id = Rlgl.LoadVertexArray();
    }

    public uint Id { get; }

    public override void SetIndices(ReadOnlySpan<ushort> indices, int first)
    {
        var needed = (first + indices.Length) * sizeof(ushort);
        fixed (ushort* data = indices)
        {
            if (needed > _indexBytes)
            {
                MustStartAnew(first);
                _indexBytes = Grown(needed);
                Rlgl.EnableVertexArray(Id);
                if (_indices != 0) Rlgl.UnloadVertexBuffer(_indices);
                _indices = Rlgl.LoadVertexBufferElement(null, _indexBytes, true);
                Rlgl.DisableVertexArray();
            }
            Rlgl.EnableVertexArray(Id);
            Rlgl.UpdateVertexBufferElements(_indices, data, indices.Length * sizeof(ushort), first * sizeof(ushort));
            Rlgl.DisableVertexArray();
        }
    }

    protected override void WriteVertices(ReadOnlySpan<byte> data, int offset)
    {
        if (offset + data.Length > _vertexBytes)
        {
            MustStartAnew(offset);
            _vertexBytes = Grown(data.Length);
            ReplaceVertices();
        }
        fixed (byte* bytes = data) Rlgl.UpdateVertexBuffer(_vertices, bytes, data.Length, offset);
    }

    public override void Dispose()
    {
        Rlgl.UnloadVertexArray(Id);
        if (_vertices != 0) Rlgl.UnloadVertexBuffer(_vertices);
        if (_indices != 0) Rlgl.UnloadVertexBuffer(_indices);
        _vertices = _indices = 0;
    }

    private void ReplaceVertices()
    {
        if (_vertices != 0) Rlgl.UnloadVertexBuffer(_vertices);
        Rlgl.EnableVertexArray(Id);
        _vertices = Rlgl.LoadVertexBuffer(null, _vertexBytes, true);
        var (location, offset) = (0u, 0);
        foreach (var part in _layout.Parts)
        {
            var isColor = part == VertexPart.Color;
            Rlgl.SetVertexAttribute(
                location, isColor ? 4 : (int)part + 1, isColor ? ByteType : FloatType, isColor, _layout.Size, offset);
            Rlgl.EnableVertexAttribute(location);
            offset += VertexLayout.SizeOf(part);
            location++;
        }
        Rlgl.DisableVertexArray();
    }

    private static void MustStartAnew(int offset)
    {
        if (offset > 0) throw new ArgumentOutOfRangeException(nameof(offset), offset, "Write all of it before a part");
    }

    private static int Grown(int bytes) => (int)BitOperations.RoundUpToPowerOf2((uint)bytes);
}
