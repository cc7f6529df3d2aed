using System.Globalization;
using Google.FlatBuffers;
using Tarnel.Master.Descriptions;

namespace Tarnel.Master.Writing;

/// <summary>Turns rows into the bytes of a table file. A column that a row leaves out is not stored.</summary>
public static class TableWriter
{
    public static byte[] Write(TableDescription table, IReadOnlyList<IReadOnlyDictionary<string, object>> rows)
    {
        var builder = new FlatBufferBuilder(1024);
        var texts = new Dictionary<string, StringOffset>();
        var offsets = new Offset<RowView>[rows.Count];
        for (var i = 0; i < rows.Count; i++) offsets[i] = WriteRow(builder, table, rows[i], texts);

        builder.StartVector(sizeof(int), offsets.Length, sizeof(int));
        for (var i = offsets.Length - 1; i >= 0; i--) builder.AddOffset(offsets[i].Value);
        var data = builder.EndVector();
        builder.StartTable(1);
        builder.AddOffset(0, data.Value, 0);
        builder.Finish(builder.EndTable());
        return builder.SizedByteArray();
    }

    private static Offset<RowView> WriteRow(
        FlatBufferBuilder builder, TableDescription table, IReadOnlyDictionary<string, object> row,
        Dictionary<string, StringOffset> texts)
    {
        // Texts come before the row that names them; equal ones are stored once.
        foreach (var text in row.Values.OfType<string>())
            if (!texts.ContainsKey(text)) texts[text] = builder.CreateString(text);

        builder.StartTable(table.Columns.Count);
        foreach (var wide in (bool[])[true, false])
        {
            for (var id = 0; id < table.Columns.Count; id++)
            {
                var column = table.Columns[id];
                if (column.Kind == 'l' == wide && row.TryGetValue(column.Name, out var value))
                    Add(builder, id, column, value, texts);
            }
        }
        return new Offset<RowView>(builder.EndTable());
    }

    private static void Add(
        FlatBufferBuilder builder, int id, ColumnDescription column, object value,
        Dictionary<string, StringOffset> texts)
    {
        switch (column.Kind)
        {
            case 's': builder.AddOffset(id, texts[(string)value].Value, 0); break;
            case 'l': builder.AddLong(id, Convert.ToInt64(value, CultureInfo.InvariantCulture), 0); break;
            case 'f': builder.AddFloat(id, Convert.ToSingle(value, CultureInfo.InvariantCulture), 0); break;
            case 'b': builder.AddBool(id, (bool)value, false); break;
            case 'e': builder.AddUint(id, Convert.ToUInt32(value, CultureInfo.InvariantCulture), 0); break;
            case 'i': builder.AddInt(id, Convert.ToInt32(value, CultureInfo.InvariantCulture), 0); break;
            default: throw new ArgumentException($"{column.Name} is not stored");
        }
    }
}
