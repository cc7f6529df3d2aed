/*
 * Wraps a stretch of memory and reads numbers at byte positions counted from its start; a read
 * past the end throws.
 */
using System.Buffers.Binary;

namespace Tarnel.Engine.Text;

/// <summary>Reads the big-endian tables of a font file.</summary>
internal readonly struct FontReader(ReadOnlyMemory<byte> data)
{
    public ReadOnlySpan<byte> Span => data.Span;
    public int Byte(int at) => data.Span[at];
    public int UShort(int at) => BinaryPrimitives.ReadUInt16BigEndian(data.Span[at..]);
    public int Short(int at) => BinaryPrimitives.ReadInt16BigEndian(data.Span[at..]);
    public int Int(int at) => BinaryPrimitives.ReadInt32BigEndian(data.Span[at..]);
    /// <summary>
    /// Shares the same memory without copying, and positions in the new reader start again at 0.
    /// </summary>
    public FontReader From(int at) => new(data[at..]);
    public FontReader Part(int at, int length) => new(data.Slice(at, length));
}
