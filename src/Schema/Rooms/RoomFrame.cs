/*
 * Packs values into bytes and takes them apart again, big-endian and with no mark of their kind,
 * so a reader must ask for the same kinds in the order they were written. The writer appends to
 * one growing buffer and returns itself, which lets calls be chained. The reader moves along a
 * span it doesn't own, and its reads all end in Take, which cuts bytes off the front. As it is a
 * struct, pass it by ref, or the caller's copy stays behind.
 */
using System.Buffers;
using System.Buffers.Binary;
using System.Text;

namespace Tarnel.Rooms;

/// <summary>Writes what goes to or from a room. A frame is one message after another.</summary>
public sealed class RoomFrameWriter
{
    private readonly ArrayBufferWriter<byte> _buffer = new(256);

    public int Length => _buffer.WrittenCount;
    /// <summary>
    /// A view of the writer's own buffer: after Clear, new writes go over the same bytes. ToArray
    /// gives a copy.
    /// </summary>
    public ReadOnlyMemory<byte> Written => _buffer.WrittenMemory;

    public byte[] ToArray() => _buffer.WrittenSpan.ToArray();
    public void Clear() => _buffer.ResetWrittenCount();

    public RoomFrameWriter Byte(int value)
    {
        // A value outside 0 to 255 throws an OverflowException before Advance, so nothing is
        // added.
        _buffer.GetSpan(1)[0] = checked((byte)value);
        _buffer.Advance(1);
        return this;
    }

    public RoomFrameWriter Bool(bool value) => Byte(value ? 1 : 0);

    public RoomFrameWriter Short(short value)
    {
        BinaryPrimitives.WriteInt16BigEndian(_buffer.GetSpan(2), value);
        _buffer.Advance(2);
        return this;
    }

    public RoomFrameWriter Int(int value)
    {
        BinaryPrimitives.WriteInt32BigEndian(_buffer.GetSpan(4), value);
        _buffer.Advance(4);
        return this;
    }

    public RoomFrameWriter Long(long value)
    {
        BinaryPrimitives.WriteInt64BigEndian(_buffer.GetSpan(8), value);
        _buffer.Advance(8);
        return this;
    }

    /// <summary>As long as it is, without saying how long.</summary>
    public RoomFrameWriter Raw(ReadOnlySpan<byte> bytes)
    {
        _buffer.Write(bytes);
        return this;
    }

    public RoomFrameWriter Bytes(ReadOnlySpan<byte> bytes) => Int(bytes.Length).Raw(bytes);
    /// <summary>
    /// The length counts UTF-8 bytes, not characters: "é" takes 4 + 2 bytes. The reader's limit for
    /// a text counts the same way.
    /// </summary>
    public RoomFrameWriter Text(string text) => Bytes(Encoding.UTF8.GetBytes(text));
}

/// <summary>Reads a frame. Whatever it lacks or announces too large is a <see cref="FormatException"/>.</summary>
public ref struct RoomFrameReader(ReadOnlySpan<byte> frame)
{
    private ReadOnlySpan<byte> _rest = frame;

    public readonly bool IsAtEnd => _rest.IsEmpty;
    public readonly int Left => _rest.Length;

    public byte Byte() => Take(1)[0];
    public bool Bool() => Byte() == 1;
    public short Short() => BinaryPrimitives.ReadInt16BigEndian(Take(2));
    public int Int() => BinaryPrimitives.ReadInt32BigEndian(Take(4));
    public long Long() => BinaryPrimitives.ReadInt64BigEndian(Take(8));
    public ReadOnlySpan<byte> Bytes(int most = int.MaxValue) => Take(Count(most, 1));
    public string Text(int most = int.MaxValue) => Encoding.UTF8.GetString(Bytes(most));

    /// <summary>A number of things that follow, each of at least so many bytes.</summary>
    public int Count(int most, int size)
    {
        var count = Int();
        // Dividing, where multiplying could overflow, keeps huge counts out. With 10 bytes left
        // and a size of 4, a count of 2 passes and 3 throws, before the caller allocates for it.
        return count >= 0 && count <= most && count <= _rest.Length / size
            ? count
            : throw new FormatException($"{count} can't follow");
    }

    public ReadOnlySpan<byte> Take(int count)
    {
        if (count < 0 || count > _rest.Length) throw new FormatException("The frame is too short");
        var taken = _rest[..count];
        _rest = _rest[count..];
        return taken;
    }
}
