using System.Text.RegularExpressions;

namespace Tarnel.Content.Tables.Rules;

/// <summary>
/// One word for one thing, as "content/text/words.json" lists them by language, in texts and on pages. Stories may say it
/// as they like.
/// </summary>
internal static partial class WordRules
{
    public const string File = "text/words.json";

    private sealed record Line(string Language, string File, int Number, string Text);

    public static IEnumerable<Problem> Check(string source, IReadOnlyList<TextSet> languages)
    {
        var file = Path.Combine(source, File);
        if (!System.IO.File.Exists(file)) return [];
        var lines = Texts(languages).Concat(Pages(Path.Combine(source, "pages"))).ToLookup(line => line.Language);
        return
            from language in JsonSource.Read(file).Fields
            from word in language.Value.Fields
            from other in word.Value.Items
            from line in lines[language.Name]
            // The right word may hold a wrong one.
            let rest = line.Text.Replace(word.Name, "", StringComparison.OrdinalIgnoreCase)
            where rest.Contains(other.Text, StringComparison.OrdinalIgnoreCase)
            select new Problem(line.File, line.Number, $"\"{other.Text}\" is called \"{word.Name}\": {File}");
    }

    private static IEnumerable<Line> Texts(IReadOnlyList<TextSet> languages) =>
        from texts in languages
        from text in texts.All
        where text.Table != "MasterLuaText"
        select new Line(texts.Language.Code, text.Place.File, text.Place.Line, text.Text);

    private static IEnumerable<Line> Pages(string folder) =>
        from language in Directory.Exists(folder) ? Directory.GetDirectories(folder) : []
        from file in Directory.GetFiles(language, "*.txt", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
        from line in System.IO.File.ReadLines(file).Select((text, index) => (Text: text, Number: index + 1))
        select new Line(Path.GetFileName(language), file, line.Number, Filled().Replace(line.Text, ""));

    /// <summary>What the server fills in has a name in English on every page.</summary>
    [GeneratedRegex(@"\{[^}]*\}")]
    private static partial Regex Filled();
}
