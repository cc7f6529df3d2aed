using System.Collections;
using Tarnel.Master.Descriptions;

namespace Tarnel;

/// <summary>Any master table, read by the names of its columns through the same accessors that the game uses.</summary>
internal sealed class OpenTable(TableDescription description, IReadOnlyList<object> rows)
{
    public TableDescription Description => description;
    public IReadOnlyList<object> Rows => rows;

    public static async Task<OpenTable> LoadAsync(TableDescription table, Container container)
    {
        var type = typeof(MasterTables).Assembly.GetType($"Tarnel.Master.{table.Name}Container", throwOnError: true)!;
        var loader = (IMasterAssetLoader)container.Resolve(typeof(MasterAssetLoader<>).MakeGenericType(type));
        var rows = (IEnumerable)type.GetProperty("DataList")!.GetValue(await loader.LoadAnyAsync())!;
        return new OpenTable(table, [.. rows.Cast<object>()]);
    }

    public static string Text(object row, string column) => $"{Read(row, column)}";

    /// <summary>Whether a column holds more than its default.</summary>
    public static bool IsSet(object row, ColumnDescription column) =>
        Read(row, column.Name) is not (null or "" or false or 0 or 0L or 0f);

    /// <summary>All words must be found: in any column, or with "Column=value" in that one, exactly.</summary>
    public IEnumerable<object> Find(string filter)
    {
        var words = filter.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return rows.Where(row => words.All(word => Matches(row, word)));
    }

    /// <summary>A row in one line: its first text, or else its first values.</summary>
    public string Summary(object row)
    {
        var set = description.Columns.Where(column => column.Name != description.IdColumn && IsSet(row, column))
            .ToList();
        return set.Find(column => column.IsText) is { } name
            ? Text(row, name.Name).ReplaceLineEndings(" ")
            : string.Join(",  ", set.Take(4).Select(column => $"{column.Name} {Text(row, column.Name)}"));
    }

    /// <summary>
    /// The table that a column leads to and the filter for its rows there; null where it names nothing.
    /// </summary>
    public (OpenTable Table, string Filter)? Follow(
        object row, ColumnDescription column, IReadOnlyDictionary<string, OpenTable> all)
    {
        if (!IsSet(row, column) || column.IsText) return null;
        var value = Text(row, column.Name);
        if (column.Name.EndsWith("ReleaseLabel", StringComparison.Ordinal))
            return (all[nameof(MasterRelease)], $"ReleaseLabel={value}");
        if (column.Group is { } group) return (all[group], $"{all[group].Description.Grouped}={value}");
        var target = MasterReferences.Target(description, column, other => Convert.ToInt64(Read(row, other)));
        var table = target == "item"
            ? all.Values.FirstOrDefault(table => table.Description.IsItem && table.Find(table.FilterFor(value)).Any())
            : all.GetValueOrDefault(target ?? "");
        return table is null ? null : (table, table.FilterFor(value));
    }

    private static object? Read(object row, string column) => row.GetType().GetProperty(column)?.GetValue(row);

    private string FilterFor(string id) => $"{description.IdColumn}={id}";

    private bool Matches(object row, string word) => word.Split('=') is [var column, var value]
        ? Text(row, column) == value
        : description.Columns.Exists(any => Text(row, any.Name).Contains(word, StringComparison.OrdinalIgnoreCase));
}
