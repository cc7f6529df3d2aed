using Tarnel.Engine;

namespace Tarnel.Master;

/// <summary>The texts of all localised columns, in one language at a time. Rows read them on every access.</summary>
public sealed class GlobalL10NMasterContainer(TableReader tables)
{
    private Dictionary<string, MasterLocalizationContainer> _texts = [];

    /// <summary>The tables that have texts. Groups of efficacies have a name that nobody shows.</summary>
    public static IEnumerable<string> LocalizedTables() =>
        MasterTables.All.Values
            .Where(table => table.Columns.Exists(column => column.IsText) && table.Name != nameof(MasterEfficacyGroup))
            .Select(table => table.Name);

    /// <summary>Loads a language, then replaces the one before: when a text table fails, that one stays.</summary>
    public async Task RefreshAsync(TPLanguage.Language language)
    {
        var names = LocalizedTables().ToArray();
        var loads = names.Select(name => tables.ReadAsync<MasterLocalizationContainer>(
            MasterAddressableAssetAddressResolver.ToTextAddress(language, name)));
        var texts = await Task.WhenAll(loads);
        _texts = names.Zip(texts).ToDictionary(pair => pair.First, pair => pair.Second);
        if (World.HasCurrent) World.Current.Only<InUse>().Texts = this;
    }

    public void Unload() => _texts = [];

    /// <summary>The text in the current language; a missing one reads as "table:id:column".</summary>
    public string Localize(string masterName, long id, string columnName) =>
        _texts.GetValueOrDefault(masterName)?.Find(id, columnName) ?? Fallback(masterName, id, columnName);

    /// <summary>Each world has its language; a thread without one, as the server's are, has no texts.</summary>
    internal static string Text(string table, long id, string column) =>
        World.HasCurrent && World.Current.Only<InUse>().Texts is { } texts
            ? texts.Localize(table, id, column)
            : Fallback(table, id, column);

    private static string Fallback(string table, long id, string column) => $"{table}:{id}:{column}";

    private sealed class InUse
    {
        public GlobalL10NMasterContainer? Texts;
    }
}
