/*
 * Turns a value into bytes that tell their own kind, and back: one byte for the kind, then the
 * content. Pack and Unpack wrap the recursive Write and Read, whose cases must mirror each other.
 * What has no kind of its own goes through two tables, by exact type when writing and by code when
 * reading, so both ends need the same registrations. Not every type survives the way: an
 * enumeration comes back as an int.
 */
using System.Numerics;

namespace Tarnel.Rooms;

/// <summary>A record of the game that travels under a code of its own.</summary>
public sealed record RoomValueType(Type Type, byte Code, Func<object, byte[]> Write, Func<byte[], object> Read);

/// <summary>
/// The values that properties, events, calls and streams may carry: plain ones, texts, vectors, arrays of them, and
/// records that were registered.
/// </summary>
public sealed class RoomValues
{
    /// <summary>
    /// Counts arrays within arrays when reading. The outermost has depth 0, so four levels pass and
    /// a fifth is refused, which keeps damaged data from driving the recursion until the stack runs
    /// out.
    /// </summary>
    private const int DeepestArray = 4;

    private readonly Dictionary<Type, RoomValueType> _byType = [];
    private readonly Dictionary<byte, RoomValueType> _byCode = [];

    /// <summary>
    /// The position of a member is the byte that travels. Add new kinds at the end: one put in
    /// between would shift those after it, and the two ends would misread each other.
    /// </summary>
    private enum Kind : byte
    {
        Null, False, True, Byte, Short, Int, Long, Float, Double, Text, Bytes, Ints, Texts, Array, Vector2, Vector3,
        Record,
    }

    /// <summary>
    /// Fills both tables with the same entry. A type or code registered again replaces the earlier
    /// entry in its table.
    /// </summary>
    public void Register(RoomValueType type) => _byType[type.Type] = _byCode[type.Code] = type;

    public byte[] Pack(object? value)
    {
        var writer = new RoomFrameWriter();
        Write(writer, value);
        return writer.ToArray();
    }

    /// <exception cref="FormatException">It is damaged, or of a kind that isn't registered here.</exception>
    public object? Unpack(ReadOnlySpan<byte> packed)
    {
        var reader = new RoomFrameReader(packed);
        var value = Read(ref reader, 0);
        // Bytes left over mean the data weren't one packed value, so they are refused rather than
        // ignored.
        return reader.IsAtEnd ? value : throw new FormatException("More follows than one value");
    }

    private void Write(RoomFrameWriter to, object? value)
    {
        switch (value)
        {
            case null: Mark(Kind.Null); break;
            case bool flag: Mark(flag ? Kind.True : Kind.False); break;
            case byte number: Mark(Kind.Byte).Byte(number); break;
            case short number: Mark(Kind.Short).Short(number); break;
            case int number: Mark(Kind.Int).Int(number); break;
            case long number: Mark(Kind.Long).Long(number); break;
            // Travels as its bit pattern, so nothing is rounded: 1f is written as 3F 80 00 00.
            case float number: Mark(Kind.Float).Int(BitConverter.SingleToInt32Bits(number)); break;
            case double number: Mark(Kind.Double).Long(BitConverter.DoubleToInt64Bits(number)); break;
            case string text: Mark(Kind.Text).Text(text); break;
            case byte[] bytes: Mark(Kind.Bytes).Bytes(bytes); break;
            // An array of an enumeration counts as one of its numbers for the runtime.
            case int[] numbers when value.GetType() == typeof(int[]):
                Mark(Kind.Ints).Int(numbers.Length);
                foreach (var number in numbers) to.Int(number);
                break;
            // A string[] also counts as an object?[], so this case has to come first. It saves the
            // kind byte that each element would otherwise carry.
            case string[] texts:
                Mark(Kind.Texts).Int(texts.Length);
                foreach (var text in texts) to.Text(text);
                break;
            case object?[] values:
                Mark(Kind.Array).Int(values.Length);
                // Each element carries its own kind, so kinds may be mixed and a null takes one
                // byte.
                foreach (var element in values) Write(to, element);
                break;
            case Vector2 vector: Floats(Kind.Vector2, vector.X, vector.Y); break;
            case Vector3 vector: Floats(Kind.Vector3, vector.X, vector.Y, vector.Z); break;
            // Only the number travels, and the receiver has to cast it back. One that doesn't fit
            // an int throws an OverflowException.
            case Enum: Mark(Kind.Int).Int(Convert.ToInt32(value)); break;
            default:
                // Looks for the exact type, so a class derived from a registered one isn't found.
                // Arrays of enumerations end here too.
                var type = _byType.GetValueOrDefault(value.GetType())
                    ?? throw new NotSupportedException($"A {value.GetType().Name} can't travel in a room");
                Mark(Kind.Record).Byte(type.Code).Bytes(type.Write(value));
                break;
        }

        RoomFrameWriter Mark(Kind kind) => to.Byte((int)kind);

        void Floats(Kind kind, params ReadOnlySpan<float> values)
        {
            // No count is written, since the kind already says whether two or three numbers
            // follow.
            Mark(kind);
            foreach (var part in values) to.Int(BitConverter.SingleToInt32Bits(part));
        }
    }

    private object? Read(ref RoomFrameReader from, int depth)
    {
        switch ((Kind)from.Byte())
        {
            case Kind.Null: return null;
            case Kind.False: return false;
            case Kind.True: return true;
            case Kind.Byte: return from.Byte();
            case Kind.Short: return from.Short();
            case Kind.Int: return from.Int();
            case Kind.Long: return from.Long();
            case Kind.Float: return Float(ref from);
            case Kind.Double: return BitConverter.Int64BitsToDouble(from.Long());
            case Kind.Text: return from.Text();
            case Kind.Bytes: return from.Bytes().ToArray();
            case Kind.Ints:
                // Each int needs four bytes, so the array can't be made larger than the data left
                // could fill.
                var numbers = new int[from.Count(int.MaxValue, sizeof(int))];
                for (var i = 0; i < numbers.Length; i++) numbers[i] = from.Int();
                return numbers;
            case Kind.Texts:
                // Even an empty text takes four bytes for its length, which is the least size to
                // count with.
                var texts = new string[from.Count(int.MaxValue, sizeof(int))];
                for (var i = 0; i < texts.Length; i++) texts[i] = from.Text();
                return texts;
            case Kind.Array when depth < DeepestArray:
                // The least an element takes is its kind byte. With 3 bytes left, a count of 4
                // throws before the array is made.
                var values = new object?[from.Count(int.MaxValue, 1)];
                for (var i = 0; i < values.Length; i++) values[i] = Read(ref from, depth + 1);
                return values;
            // Arguments are evaluated from left to right, so X is read first, as it was written.
            case Kind.Vector2: return new Vector2(Float(ref from), Float(ref from));
            case Kind.Vector3: return new Vector3(Float(ref from), Float(ref from), Float(ref from));
            case Kind.Record:
                var code = from.Byte();
                var type = _byCode.GetValueOrDefault(code) ?? throw new FormatException($"Unknown record {code}");
                // The length before the record confines its reader to its own bytes, and the next
                // value starts in the right place whatever that reader uses.
                return type.Read(from.Bytes().ToArray());
            // Takes bytes that name no kind, and also an array that lies too deep.
            case var kind: throw new FormatException($"Unknown value {kind}");
        }

        // A value that is no number would spread through everything that is reckoned with it.
        static float Float(ref RoomFrameReader from) =>
            BitConverter.Int32BitsToSingle(from.Int()) is var value && float.IsFinite(value)
                ? value
                : throw new FormatException("A number is none");
    }
}
