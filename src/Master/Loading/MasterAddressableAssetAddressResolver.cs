namespace Tarnel.Master;

/// <summary>Where the files of the tables and of their texts are.</summary>
public static class MasterAddressableAssetAddressResolver
{
    public static string ToAddress(Type container) => ToAddress(container.Name.Replace("Container", ""));

    public static string ToAddress(string table) => $"master/{table.ToLowerInvariant()}";

    public static string ToTextAddress(TPLanguage.Language language, string table) =>
        $"l10nmaster/{language.Code}/l10n{table.Replace("Master", "").ToLowerInvariant()}";
}
