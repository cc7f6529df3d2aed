using Google.FlatBuffers;

namespace Tarnel.Master;

/// <summary>
/// One row of a table file, read in place: columns are decoded at each read, nothing is copied.
/// A view without a file (the default value) reads as a row without columns.
/// </summary>
public readonly struct RowView : IEquatable<RowView>
{
    private readonly TableFile? _file;
    private readonly int _position;

    internal RowView(TableFile file, int position) => (_file, _position) = (file, position);

    public bool IsValid => _file != null;

    internal long Long(int column) => Find(column) is var at and > 0 ? _file!.Bytes.GetLong(at) : 0;
    internal int Int(int column) => Find(column) is var at and > 0 ? _file!.Bytes.GetInt(at) : 0;
    internal float Float(int column) => Find(column) is var at and > 0 ? _file!.Bytes.GetFloat(at) : 0;
    internal bool Bool(int column) => Find(column) is var at and > 0 && _file!.Bytes.Get(at) != 0;

    internal string? String(int column)
    {
        var at = Find(column);
        if (at == 0) return null;
        var bytes = _file!.Bytes;
        at += bytes.GetInt(at);
        return bytes.GetStringUTF8(at + sizeof(int), bytes.GetInt(at));
    }

    /// <summary>The text of a localised column, which is kept beside the table, one file a language.</summary>
    internal string Localize(string column) =>
        _file == null ? "" : GlobalL10NMasterContainer.Text(_file.Table, Long(1), column);

    private int Find(int column)
    {
        if (_file == null) return 0;
        var bytes = _file.Bytes;
        var vtable = _position - bytes.GetInt(_position);
        var entry = sizeof(int) + sizeof(short) * column;
        if (entry >= bytes.GetUshort(vtable)) return 0;
        var offset = bytes.GetUshort(vtable + entry);
        return offset == 0 ? 0 : _position + offset;
    }

    /// <summary>Equal stored columns. Localised ones follow from the table and the id.</summary>
    public bool Equals(RowView other)
    {
        if (_file == null || other._file == null) return _file == other._file;
        if (_file == other._file && _position == other._position && !_file.Columns.Contains('f')) return true;
        for (var i = 0; i < _file.Columns.Length; i++)
            if (!SameColumn(other, i, _file.Columns[i])) return false;
        return _file.Table == other._file.Table;
    }

    private bool SameColumn(RowView other, int column, char kind) => kind switch
    {
        'l' => Long(column) == other.Long(column),
        'f' => Float(column) == other.Float(column),
        'b' => Bool(column) == other.Bool(column),
        's' => String(column) == other.String(column),
        't' => true,
        _ => Int(column) == other.Int(column),
    };

    public override bool Equals(object? other) => other is RowView row && Equals(row);

    public override int GetHashCode()
    {
        var hash = 2034690905;
        for (var i = 0; i < _file?.Columns.Length; i++)
            if (_file.Columns[i] != 't') hash = unchecked(hash * -1521134295 + ColumnHash(i, _file.Columns[i]));
        return hash;
    }

    private int ColumnHash(int column, char kind) => kind switch
    {
        'l' => Long(column).GetHashCode(),
        'f' => Float(column) is var value && value == 0 ? 0 : BitConverter.SingleToInt32Bits(value),
        'b' => Bool(column) ? 1 : 0,
        's' => String(column)?.GetHashCode() ?? 0,
        _ => Int(column),
    };
}

/// <summary>The bytes of a table, shared by its container and all of its rows, which keep them alive.</summary>
internal sealed record TableFile(string Table, string Columns, ByteBuffer Bytes);
