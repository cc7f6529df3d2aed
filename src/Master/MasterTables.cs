using Tarnel.Master.Descriptions;

namespace Tarnel.Master;

/// <summary>The descriptions of all master tables, for what works on any of them.</summary>
public static class MasterTables
{
    private static readonly Lazy<Dictionary<string, TableDescription>> s_all = new(Read);

    public static IReadOnlyDictionary<string, TableDescription> All => s_all.Value;

    /// <summary>The table whose row a column names ("item": any item table): the one it is called after, unless its
    /// description tells another.</summary>
    public static string? RowTarget(TableDescription table, ColumnDescription column)
    {
        var name = column.Name.TrimEnd('0', '1', '2', '3', '4', '5', '6', '7', '8', '9');
        if (column.Row != null) return column.Row == "any" ? null : column.Row;
        if (column.Name == table.IdColumn || !name.EndsWith("Id", StringComparison.Ordinal)) return null;
        return All.ContainsKey(name[..^2]) && column.Group == null ? name[..^2] : null;
    }

    private static Dictionary<string, TableDescription> Read()
    {
        var assembly = typeof(MasterTables).Assembly;
        return assembly.GetManifestResourceNames()
            .Where(name => name.EndsWith(".tables", StringComparison.Ordinal))
            .Select(name => (name, file: new StreamReader(assembly.GetManifestResourceStream(name)!)))
            .SelectMany(source => TableDescription.Parse(source.name, source.file.ReadToEnd()))
            .ToDictionary(table => table.Name);
    }
}
