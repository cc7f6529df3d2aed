/*
 * Checks the texts of the languages against the tables, against English and against the fonts.
 * Check chains four lazy queries: required texts that are missing, texts that belong to no row or
 * text column, places that differ from those in English, and tags or characters that can't be
 * shown. Only English and Japanese must be complete; for other languages Untranslated lists the
 * gaps as plain lines instead of problems. Without an English set, the comparison of places finds
 * nothing.
 */
using System.Text;
using System.Text.RegularExpressions;
using Tarnel.Engine.Text;
using Tarnel.Master;

namespace Tarnel.Content.Tables.Rules;

/// <summary>
/// Every text exists in every offered language, with the same places to fill, in characters and tags that can be shown.
/// </summary>
internal static partial class TextRules
{
    public static IEnumerable<Problem> Check(TableSet tables, IReadOnlyList<TextSet> languages, FontSet fonts) =>
        Missing(tables, languages.Where(IsWrittenFirst))
            .Concat(languages.SelectMany(texts => Stray(tables, texts)))
            .Concat(languages.SelectMany(texts => OtherPlaces(languages.English(), texts)))
            .Concat(languages.SelectMany(texts => Unreadable(texts, fonts)));

    /// <summary>What a translation still lacks: it is shown in English, so it is no fault.</summary>
    public static IEnumerable<string> Untranslated(TableSet tables, IReadOnlyList<TextSet> languages) =>
        from texts in languages
        where !IsWrittenFirst(texts)
        let missing = Missing(tables, [texts]).ToList()
        where missing.Count > 0
        select $"{missing.Count} texts are shown in English: {string.Join(", ", missing.Take(20).Select(one => one.Text))}";

    public static TextSet? English(this IEnumerable<TextSet> languages) =>
        languages.FirstOrDefault(texts => texts.Language == TPLanguage.English);

    /// <summary>English and Japanese are written together with what they describe.</summary>
    private static bool IsWrittenFirst(TextSet texts) =>
        texts.Language == TPLanguage.English || texts.Language == TPLanguage.Japanese;

    /// <summary>
    /// Only an absent text counts; one that was written empty is found and passes.
    /// </summary>
    private static IEnumerable<Problem> Missing(TableSet tables, IEnumerable<TextSet> languages) =>
        from row in tables.All
        from column in row.Table.Columns
        where column.IsText && !column.IsOptional
        from texts in languages
        where texts.Find(row.Table.Name, row.Id, column.TextKey) == null
        select row.Problem($"text/{texts.Language.Code}/{Lack(row, column.TextKey)}");

    /// <summary>
    /// Messages and stories are keyed by label in the sources, not by id, so the hint names what a
    /// writer can search for.
    /// </summary>
    private static string Lack(SourceRow row, string key) => row.Table.Name switch
    {
        "MasterMessage" => $"messages lacks '{row.Text("Label")}'",
        "MasterLuaText" => $"stories/{row.Text("LuaScriptFileName")}.json lacks '{row.Text("Label")}'",
        var table => $"{table}.json lacks '{row.Id}.{key}'",
    };

    /// <summary>
    /// The order matters: HasRow looks the table up by name and would throw for one that
    /// TryGetValue doesn't find.
    /// </summary>
    private static IEnumerable<Problem> Stray(TableSet tables, TextSet texts) =>
        from text in texts.All
        where !MasterTables.All.TryGetValue(text.Table, out var table)
            || !table.Columns.Exists(column => column.IsText && column.TextKey == text.Column)
            || !tables.HasRow(text.Table, text.Id)
        select new Problem(text.Place.File, text.Place.Line, $"{text.Table} has no '{text.Id}.{text.Column}'");

    /// <summary>
    /// Sets are compared, so a translation may reorder or repeat its places. "{0:N0}" and "{0}" are
    /// the same place, because only the number is kept.
    /// </summary>
    private static IEnumerable<Problem> OtherPlaces(TextSet? first, TextSet texts) =>
        from text in texts.All
        let other = first?.Find(text.Table, text.Id, text.Column)
        where other != null && !Places(other.Text).SetEquals(Places(text.Text))
        select new Problem(
            text.Place.File, text.Place.Line, $"fills other places than in English: {other.Text}");

    private static IEnumerable<Problem> Unreadable(TextSet texts, FontSet fonts)
    {
        // The font set is shared by the languages. This works because SelectMany finishes the
        // texts of one language before it starts the next.
        fonts.Language = texts.Language.Code;
        foreach (var text in texts.All)
        {
            var tag = Tag().Matches(text.Text).FirstOrDefault(match => !MarkupReader.IsTag(match.Groups[1].Value));
            if (tag is not null) yield return Problem($"no text has the tag {tag.Value}");
            foreach (var rune in text.Text.EnumerateRunes())
            {
                // These fonts are for what players write: the game would read them at its start.
                var isSpare = fonts.Find(rune.Value, false, false).Font.Name is "alphabets" or "signs" or "rare";
                // Control characters, such as line breaks, pass without a glyph.
                if (Rune.IsControl(rune) || (fonts.Has(rune.Value) && !isSpare)) continue;
                yield return Problem($"the game's own fonts have no '{rune}' (U+{rune.Value:X4})");
                // One character is enough to report a text; an unknown tag is reported beside it.
                break;
            }

            Problem Problem(string fault) => new(text.Place.File, text.Place.Line, fault);
        }
    }

    private static HashSet<string> Places(string text) =>
        [.. Place().Matches(text).Select(match => match.Groups[1].Value)];

    [GeneratedRegex(@"\{(\d+)[^}]*\}")]
    private static partial Regex Place();

    /// <summary>
    /// A name of letters, with at most a value after "=", makes a tag: "&lt;size=12&gt;" is one,
    /// "&lt;3" stays plain text.
    /// </summary>
    [GeneratedRegex(@"</?([a-zA-Z]+)(=[^<>]*)?>")]
    private static partial Regex Tag();
}
