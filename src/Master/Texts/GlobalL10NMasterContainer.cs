namespace Tarnel.Master;

/// <summary>The texts of all localised columns in the current language.</summary>
public sealed class GlobalL10NMasterContainer
{
    public static GlobalL10NMasterContainer? Instance { get; private set; }

    internal static string Text(string table, long id, string column) =>
        Instance?.Localize(table, id, column) ?? Fallback(table, id, column);

    public string Localize(string masterName, long id, string columnName) => Fallback(masterName, id, columnName);

    private static string Fallback(string table, long id, string column) => $"{table}:{id}:{column}";
}
