/*
 * Reports repeated keys, item ids used by two item tables, and required columns left empty. The
 * table descriptions in MasterTables say which columns to look at, so a new table or key is
 * covered without a change here. The first two checks remember the first row with each value and
 * report the later ones against it.
 */
using Tarnel.Master;

namespace Tarnel.Content.Tables.Rules;

/// <summary>What would break an index: keys that repeat or lack, and item ids that two tables share.</summary>
internal static class KeyRules
{
    public static IEnumerable<Problem> Check(TableSet tables) =>
        MasterTables.All.Values.SelectMany(table => table.Unique.SelectMany(key => Repeated(tables[table.Name], key)))
            .Concat(SharedItemIds(tables))
            .Concat(Missing(tables));

    private static IEnumerable<Problem> Repeated(List<SourceRow> rows, string key)
    {
        var seen = new Dictionary<object, SourceRow>();
        foreach (var row in rows)
        {
            // A row without the key counts as 0, so two rows that both lack it collide.
            var value = row.Values.GetValueOrDefault(key, 0L);
            if (!seen.TryAdd(value, row))
                yield return row.Problem($"{key} {value} is taken by {seen[value].File}({seen[value].Line})");
        }
    }

    private static IEnumerable<Problem> SharedItemIds(TableSet tables)
    {
        var seen = new Dictionary<long, SourceRow>();
        foreach (var row in tables.All.Where(row => row.Table.IsItem))
        {
            // Repeats within one table are passed over here; only a different table is a fault.
            if (!seen.TryAdd(row.Id, row) && seen[row.Id].Table != row.Table)
                yield return row.Problem($"{seen[row.Id].Table.Name} has an item of this id, and items share one list");
        }
    }

    private static IEnumerable<Problem> Missing(TableSet tables) =>
        from row in tables.All
        from column in row.Table.Columns
        where column.IsRequired && IsZero(row.Values.GetValueOrDefault(column.Name))
        select row.Problem($"the game breaks without {column.Name}");

    /// <summary>
    /// The literals are matched by type as well as value, hence both 0L and 0. An enum member
    /// matches none of them and needs its own arm.
    /// </summary>
    private static bool IsZero(object? value) => value switch
    {
        null or "" or 0L or 0 or 0f or false => true,
        Enum member => Convert.ToUInt32(member) == 0,
        _ => false,
    };
}
