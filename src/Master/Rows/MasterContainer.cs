using Google.FlatBuffers;
using MasterConverter;

namespace Tarnel.Master;

/// <summary>
/// An open table. The list of rows and each index are built on first use and kept. A unique index whose keys repeat
/// fails on every use; the others of its table go on working.
/// </summary>
public abstract class MasterContainer<TSelf, TRow> : IMasterContainer<TSelf>
    where TSelf : MasterContainer<TSelf, TRow>
    where TRow : IMasterRow<TRow>
{
    private TableFile? _file;

    public ByteBuffer? ByteBuffer => _file?.Bytes;

    public IReadOnlyList<TRow> DataList => field ??= ReadRows();

    /// <summary>Refuses bytes that are not a whole table of this type, so that no read has to check again.</summary>
    public TSelf GetRoot(ByteBuffer buffer)
    {
        TableVerifier.Verify(buffer.ToArraySegment(0, buffer.Length), TRow.Columns);
        _file = new TableFile(typeof(TRow).Name, TRow.Columns, buffer);
        return (TSelf)this;
    }

    protected IReadOnlyDictionary<TKey, TRow> Unique<TKey>(Func<TRow, TKey> key) where TKey : notnull =>
        DataList.ToDictionary(key);

    /// <summary>Groups in the order of their first rows; a key without rows gives an empty sequence.</summary>
    protected ILookup<TKey, TRow> Grouped<TKey>(Func<TRow, TKey> key) => DataList.ToLookup(key);

    private TRow[] ReadRows()
    {
        if (_file == null) return [];
        var vector = TableVerifier.RowVector(_file.Bytes.ToArraySegment(0, _file.Bytes.Length));
        if (vector == 0) return [];
        var rows = new TRow[_file.Bytes.GetInt(vector)];
        for (var i = 0; i < rows.Length; i++)
        {
            var element = vector + sizeof(int) * (i + 1);
            rows[i] = TRow.At(new RowView(_file, element + _file.Bytes.GetInt(element)));
        }
        return rows;
    }
}
