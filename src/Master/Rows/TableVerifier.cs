/*
 * Walks a binary table whose parts are reached through relative offsets, and throws
 * InvalidDataException at the first checked place that leads outside the bytes. Verify finds the
 * rows through RowVector, takes each row's layout from Vtable, and has VerifyLayout return the
 * row's size and note where its strings sit. Reads go through Int or UShort, which check the end
 * of the span first.
 */
using System.Buffers.Binary;

namespace Tarnel.Master;

/// <summary>
/// Checks once that every offset of a table file stays within it. Rows share few layouts (vtables), so a layout is
/// checked when it changes, and a row costs little more than its strings.
/// </summary>
internal static class TableVerifier
{
    /// <summary>The place of the vector of rows, 0 when the table has none.</summary>
    public static int RowVector(ReadOnlySpan<byte> bytes)
    {
        var root = Offset(bytes, 0);
        var vtable = Vtable(bytes, root);
        if (UShort(bytes, vtable) <= 4) return 0;
        var field = UShort(bytes, vtable + 4);
        return field == 0 ? 0 : Offset(bytes, root + field);
    }

    /// <summary>
    /// Each letter of columns stands for one column, in the order of the layout's entries: 'l'
    /// takes 8 bytes, 'b' 1, 's' is a text reached by an offset, 't' is passed over, and other
    /// letters take 4.
    /// </summary>
    public static void Verify(ReadOnlySpan<byte> bytes, string columns)
    {
        var vector = RowVector(bytes);
        if (vector == 0) return;
        var count = Int(bytes, vector);
        // Bounding the count by the bytes that are left keeps vector + 4 * i within the length, so
        // that sum can't overflow.
        if (count < 0 || count > (bytes.Length - vector) / sizeof(int)) throw Damaged("the number of rows");
        var strings = new int[columns.Length];
        // Vtable never returns -1, so the first row always has its layout checked.
        var (known, size, used) = (-1, 0, 0);
        for (var i = 1; i <= count; i++)
        {
            var row = Offset(bytes, vector + sizeof(int) * i);
            var vtable = Vtable(bytes, row);
            if (vtable != known)
            {
                (size, used) = VerifyLayout(bytes, vtable, columns, strings);
                known = vtable;
            }
            if (row > bytes.Length - size) throw Damaged($"row {i}");
            foreach (var field in strings.AsSpan(0, used)) VerifyString(bytes, row + field);
        }
    }

    private static (int Size, int Strings) VerifyLayout(
        ReadOnlySpan<byte> bytes, int vtable, string columns, int[] strings)
    {
        // A vtable of 10 bytes has (10 - 4) / 2 = 3 entries; columns past them are absent from the
        // row.
        var (entries, size, used) = ((UShort(bytes, vtable) - 4) / 2, UShort(bytes, vtable + 2), 0);
        for (var column = 0; column < columns.Length && column < entries; column++)
        {
            var field = UShort(bytes, vtable + 4 + 2 * column);
            if (field == 0 || columns[column] == 't') continue;
            var width = columns[column] switch { 'l' => 8, 'b' => 1, _ => 4 };
            // A row's first 4 bytes lead to its vtable, so no field may start there. An 'l' at 8
            // needs a size of at least 16.
            if (field < 4 || field + width > size) throw Damaged($"column {column}");
            if (columns[column] == 's') strings[used++] = field;
        }
        return (size, used);
    }

    private static void VerifyString(ReadOnlySpan<byte> bytes, int at)
    {
        var text = Offset(bytes, at);
        var length = Int(bytes, text);
        if (length < 0 || length > bytes.Length - text - sizeof(int)) throw Damaged("a text");
    }

    private static int Vtable(ReadOnlySpan<byte> bytes, int table)
    {
        // The stored distance is signed, and subtracting it as a long keeps an extreme value from
        // wrapping round into range.
        var vtable = table - (long)Int(bytes, table);
        if (vtable < 0 || vtable > bytes.Length - 4) throw Damaged("a layout");
        if (vtable + UShort(bytes, (int)vtable) > bytes.Length) throw Damaged("a layout");
        return (int)vtable;
    }

    /// <summary>Follows the relative offset that is stored at a place.</summary>
    private static int Offset(ReadOnlySpan<byte> bytes, int at)
    {
        var target = at + (long)(uint)Int(bytes, at);
        return target <= bytes.Length - sizeof(int) ? (int)target : throw Damaged("an offset");
    }

    private static int Int(ReadOnlySpan<byte> bytes, int at) =>
        at >= 0 && at <= bytes.Length - 4
            ? BinaryPrimitives.ReadInt32LittleEndian(bytes[at..])
            : throw Damaged("its end");

    private static int UShort(ReadOnlySpan<byte> bytes, int at) =>
        at <= bytes.Length - 2 ? BinaryPrimitives.ReadUInt16LittleEndian(bytes[at..]) : throw Damaged("its end");

    private static InvalidDataException Damaged(string what) => new($"not a table of this type: {what} lies outside");
}
