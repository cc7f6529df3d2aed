using System.Buffers.Binary;

namespace Tarnel;

/// <summary>
/// Passes the fields of a record to a stream or out of it, so that one list of them serves both ways. Numbers have
/// their most significant byte first, and a flag is a number of 16 bits.
/// </summary>
public sealed class RecordFields
{
    private readonly Stream _stream;
    private readonly bool _isReading;

    private RecordFields(Stream stream, bool isReading) => (_stream, _isReading) = (stream, isReading);

    public static RecordFields To(Stream output) => new(output, isReading: false);

    /// <exception cref="FormatException">The record has another length than it should have.</exception>
    public static RecordFields From(Stream input, int length, int expected) => length == expected
        ? new(input, isReading: true)
        : throw new FormatException($"A record of {length} bytes should have {expected}");

    public void Flag(ref bool value)
    {
        Span<byte> bytes = stackalloc byte[sizeof(short)];
        BinaryPrimitives.WriteInt16BigEndian(bytes, (short)(value ? 1 : 0));
        Pass(bytes);
        if (_isReading) value = BinaryPrimitives.ReadInt16BigEndian(bytes) == 1;
    }

    public void Number(ref int value)
    {
        Span<byte> bytes = stackalloc byte[sizeof(int)];
        BinaryPrimitives.WriteInt32BigEndian(bytes, value);
        Pass(bytes);
        if (_isReading) value = BinaryPrimitives.ReadInt32BigEndian(bytes);
    }

    public void Id(ref long value)
    {
        Span<byte> bytes = stackalloc byte[sizeof(long)];
        BinaryPrimitives.WriteInt64BigEndian(bytes, value);
        Pass(bytes);
        if (_isReading) value = BinaryPrimitives.ReadInt64BigEndian(bytes);
    }

    /// <exception cref="FormatException">It is no number, and would spread through all that is reckoned with it.
    /// </exception>
    public void Fraction(ref float value)
    {
        var bits = BitConverter.SingleToInt32Bits(value);
        Number(ref bits);
        value = BitConverter.Int32BitsToSingle(bits);
        if (_isReading && !float.IsFinite(value)) throw new FormatException("A record has a number that is none");
    }

    public void Vector(ref Vector3 value)
    {
        Fraction(ref value.X);
        Fraction(ref value.Y);
        Fraction(ref value.Z);
    }

    /// <exception cref="FormatException">The enumeration has no such value.</exception>
    public void Choice<T>(ref T value) where T : unmanaged, Enum
    {
        var number = Convert.ToInt32(value);
        Number(ref number);
        if (!_isReading) return;
        value = (T)Enum.ToObject(typeof(T), number);
        if (!Enum.IsDefined(value)) throw new FormatException($"A record has the {typeof(T).Name} {number}");
    }

    private void Pass(Span<byte> bytes)
    {
        if (_isReading) _stream.ReadExactly(bytes);
        else _stream.Write(bytes);
    }
}
