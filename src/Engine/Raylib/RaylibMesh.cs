using System.Numerics;
using Raylib_cs;
using Tarnel.Engine.Graphics;

namespace Tarnel.Engine.Raylib;

internal sealed unsafe class RaylibMesh : Graphics.Mesh
{
    private const int FloatType = 0x1406, ByteType = 0x1401;

    private readonly VertexLayout _layout;
    private readonly VertexLayout? _instanceLayout;
    private uint _vertices, _indices, _instances;
    private int _vertexBytes, _indexBytes, _instanceBytes;

    public RaylibMesh(VertexLayout layout, VertexLayout? instances)
    {
        (_layout, _instanceLayout) = (layout, instances);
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
            Replace(ref _vertices, _vertexBytes, _layout, 0);
        }
        fixed (byte* bytes = data) Rlgl.UpdateVertexBuffer(_vertices, bytes, data.Length, offset);
    }

    protected override void WriteInstances(ReadOnlySpan<byte> data)
    {
        var layout = _instanceLayout ?? throw new InvalidOperationException("This mesh was made without instances");
        if (data.Length > _instanceBytes)
        {
            _instanceBytes = Grown(data.Length);
            Replace(ref _instances, _instanceBytes, layout, 1);
        }
        fixed (byte* bytes = data) Rlgl.UpdateVertexBuffer(_instances, bytes, data.Length, 0);
    }

    public override void Dispose()
    {
        Rlgl.UnloadVertexArray(Id);
        foreach (var buffer in (ReadOnlySpan<uint>)[_vertices, _indices, _instances])
        {
            if (buffer != 0) Rlgl.UnloadVertexBuffer(buffer);
        }
        _vertices = _indices = _instances = 0;
    }

    private void Replace(ref uint buffer, int size, VertexLayout layout, int divisor)
    {
        if (buffer != 0) Rlgl.UnloadVertexBuffer(buffer);
        Rlgl.EnableVertexArray(Id);
        buffer = Rlgl.LoadVertexBuffer(null, size, true);
        var location = (uint)layout.FirstLocation;
        var offset = 0;
        foreach (var part in layout.Parts)
        {
            var isColor = part == VertexPart.Color;
            Rlgl.SetVertexAttribute(
                location, isColor ? 4 : (int)part + 1, isColor ? ByteType : FloatType, isColor, layout.Size, offset);
            Rlgl.EnableVertexAttribute(location);
            if (divisor > 0) Rlgl.SetVertexAttributeDivisor(location, divisor);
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
