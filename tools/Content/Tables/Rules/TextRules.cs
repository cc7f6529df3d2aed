using System.Text.RegularExpressions;
using Tarnel.Master;

namespace Tarnel.Content.Tables.Rules;

/// <summary>Every text exists in every offered language, with the same places to fill.</summary>
internal static partial class TextRules
{
    public static IEnumerable<Problem> Check(TableSet tables, IReadOnlyList<TextSet> languages) =>
        Missing(tables, languages)
            .Concat(languages.SelectMany(texts => Stray(tables, texts)))
            .Concat(languages.Skip(1).SelectMany(texts => OtherPlaces(languages[0], texts)));

    private static IEnumerable<Problem> Missing(TableSet tables, IReadOnlyList<TextSet> languages) =>
        from row in tables.All
        from column in row.Table.Columns
        where column.IsText && !column.IsOptional
        from texts in languages
        where texts.Find(row.Table.Name, row.Id, column.TextKey) == null
        select row.Problem($"text/{texts.Language.Code}/{Lack(row, column.TextKey)}");

    private static string Lack(SourceRow row, string key) => row.Table.Name switch
    {
        "MasterMessage" => $"messages lacks '{row.Text("Label")}'",
        "MasterLuaText" => $"stories/{row.Text("LuaScriptFileName")}.json lacks '{row.Text("Label")}'",
        var table => $"{table}.json lacks '{row.Id}.{key}'",
    };

    private static IEnumerable<Problem> Stray(TableSet tables, TextSet texts) =>
        from text in texts.All
        where !MasterTables.All.TryGetValue(text.Table, out var table)
            || !table.Columns.Exists(column => column.IsText && column.TextKey == text.Column)
            || !tables.HasRow(text.Table, text.Id)
        select new Problem(text.Place.File, text.Place.Line, $"{text.Table} has no '{text.Id}.{text.Column}'");

    private static IEnumerable<Problem> OtherPlaces(TextSet first, TextSet texts) =>
        from text in texts.All
        let other = first.Find(text.Table, text.Id, text.Column)
        where other != null && !Places(other.Text).SetEquals(Places(text.Text))
        select new Problem(
            text.Place.File, text.Place.Line, $"fills other places than in '{first.Language.Code}': {other.Text}");

    private static HashSet<string> Places(string text) =>
        [.. Place().Matches(text).Select(match => match.Groups[1].Value)];

    [GeneratedRegex(@"\{(\d+)[^}]*\}")]
    private static partial Regex Place();
}
