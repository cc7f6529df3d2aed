using Tarnel.Master.Descriptions;

namespace Tarnel.Master;

/// <summary>The descriptions of all master tables, for what works on any table: the table compiler, tools, reads by name.</summary>
public static class MasterTables
{
    private static readonly Lazy<Dictionary<string, TableDescription>> s_all = new(Read);

    public static IReadOnlyDictionary<string, TableDescription> All => s_all.Value;

    internal static int ColumnId(string table, string column, string type) =>
        All[table].Columns.FindIndex(c => c.Name == column && c.Type == type);

    private static Dictionary<string, TableDescription> Read()
    {
        var assembly = typeof(MasterTables).Assembly;
        return assembly.GetManifestResourceNames()
            .Where(name => name.EndsWith(".tables", StringComparison.Ordinal))
            .SelectMany(name => TableDescription.Parse(name, new StreamReader(assembly.GetManifestResourceStream(name)!).ReadToEnd()))
            .ToDictionary(table => table.Name);
    }
}
