using Tarnel.Master;

namespace Tarnel.Content.Tables;

/// <summary>The rows of all tables, with what the rules look up in them.</summary>
public sealed class TableSet
{
    private readonly Dictionary<string, List<SourceRow>> _rows =
        MasterTables.All.Keys.ToDictionary(name => name, _ => new List<SourceRow>());
    private readonly Dictionary<(string Table, string Column), ILookup<long, SourceRow>> _groups = [];

    public List<SourceRow> this[string table] => _rows[table];

    public IEnumerable<SourceRow> All => _rows.Values.SelectMany(rows => rows);

    /// <summary>The rows of a table that hold a number in a column, in table order.</summary>
    public IEnumerable<SourceRow> Find(string table, string column, long value)
    {
        if (!_groups.TryGetValue((table, column), out var groups))
            _groups[(table, column)] = groups = _rows[table].ToLookup(row => row.Number(column));
        return groups[value];
    }

    public bool HasRow(string table, long id) => Find(table, MasterTables.All[table].IdColumn, id).Any();

    public bool HasItem(long id) => MasterTables.All.Values.Any(table => table.IsItem && HasRow(table.Name, id));
}
