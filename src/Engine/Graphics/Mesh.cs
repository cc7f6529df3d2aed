using System.Runtime.InteropServices;

namespace Tarnel.Engine.Graphics;

public enum VertexPart
{
    Float1, Float2, Float3, Float4,
    /// <summary>Four bytes that the shader sees as 0 to 1.</summary>
    Color,
}

/// <summary>What a corner consists of; the first part is location 0 of the shader.</summary>
public sealed record VertexLayout(params VertexPart[] Parts)
{
    public int Size => Parts.Sum(SizeOf);

    internal static int SizeOf(VertexPart part) => part == VertexPart.Color ? 4 : 4 * ((int)part + 1);
}

/// <summary>
/// Triangles on the graphics card: corners, and indices that name three for each triangle. Buffers grow as needed and
/// keep their size. A mesh has at most 65,536 corners.
/// </summary>
public abstract class Mesh : IDisposable
{
    public const int MostVertices = 65536;

    /// <summary>Writes corners, beginning at the one of this number.</summary>
    public void SetVertices<T>(ReadOnlySpan<T> vertices, int first = 0) where T : unmanaged =>
        WriteVertices(MemoryMarshal.AsBytes(vertices), first * Marshal.SizeOf<T>());

    public abstract void SetIndices(ReadOnlySpan<ushort> indices);

    public abstract void Dispose();

    protected abstract void WriteVertices(ReadOnlySpan<byte> data, int offset);
}
