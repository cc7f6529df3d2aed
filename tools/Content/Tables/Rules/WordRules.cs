using Tarnel.Master;

namespace Tarnel.Content.Tables.Rules;

/// <summary>
/// One word for one thing, as "content/text/words.json" lists them by language. Stories may say it as they like.
/// </summary>
internal static class WordRules
{
    public const string File = "text/words.json";

    public static IEnumerable<Problem> Check(string source, IReadOnlyList<TextSet> languages)
    {
        var file = Path.Combine(source, File);
        if (!System.IO.File.Exists(file)) return [];
        return
            from language in JsonSource.Read(file).Fields
            from texts in languages
            where texts.Language.Code == language.Name
            from word in language.Value.Fields
            from other in word.Value.Items
            from text in texts.All
            where text.Table != "MasterLuaText"
            // The right word may hold a wrong one.
            let rest = text.Text.Replace(word.Name, "", StringComparison.OrdinalIgnoreCase)
            where rest.Contains(other.Text, StringComparison.OrdinalIgnoreCase)
            select new Problem(text.Place.File, text.Place.Line, $"\"{other.Text}\" is called \"{word.Name}\": {File}");
    }
}
