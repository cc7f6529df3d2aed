using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Tarnel.Master;

/// <summary>
/// The translations of the texts that documents and code hold, in all offered languages. A text is found by its term.
/// </summary>
public sealed partial class LanguageSource
{
    public const string Address = "languages/source";
    public const string File = Address + ".json";

    private const string LocalizeTermNewLine = "{/n}";
    private const string Terms = "";

    private readonly Dictionary<string, int> _places;

    // A list of texts a language, in the order of the terms; each is only unpacked when it is first asked for.
    private readonly Dictionary<string, JsonElement> _packed;
    private readonly Dictionary<string, string[]> _texts = [];

    private LanguageSource(Dictionary<string, JsonElement> packed)
    {
        _packed = packed;
        _places = packed.Remove(Terms, out var terms)
            ? terms.EnumerateArray().Select((term, place) => (term, place))
                .ToDictionary(entry => entry.term.GetString()!, entry => entry.place)
            : [];
    }

    public IEnumerable<TPLanguage.Language> Languages => TPLanguage.Languages.Where(l => _packed.ContainsKey(l.Code));

    public static LanguageSource Read(byte[] file) =>
        new(JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(file) ?? []);

    /// <param name="sources">What is translated.</param>
    /// <param name="languages">The translations, in the same order.</param>
    public static byte[] Write(
        IEnumerable<string> sources, IEnumerable<(TPLanguage.Language Language, IEnumerable<string> Texts)> languages)
    {
        var lists = languages.ToDictionary(language => language.Language.Code, language => language.Texts);
        lists[Terms] = sources.Select(GetPrimaryTerm);
        return JsonSerializer.SerializeToUtf8Bytes(lists);
    }

    /// <summary>
    /// Texts that differ only in their kind and number of line breaks, or in trailing space, have one term.
    /// </summary>
    public static string GetPrimaryTerm(string text)
    {
        text = text.Replace("\r<", "<").TrimEnd().Replace(@"\n", "\n").Replace(@"\r", "\r");
        var source = LineBreaks().Replace(text, LocalizeTermNewLine);
        return Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(source)));
    }

    /// <summary>Null when the language has no translation of the text.</summary>
    public string? Find(TPLanguage.Language language, string text) =>
        TextsOf(language.Code) is { } texts && _places.TryGetValue(GetPrimaryTerm(text), out var place)
            ? texts[place]
            : null;

    private string[]? TextsOf(string code)
    {
        if (!_texts.TryGetValue(code, out var texts) && _packed.TryGetValue(code, out var packed))
            _texts[code] = texts = packed.Deserialize<string[]>()!;
        return texts;
    }

    [GeneratedRegex(@"(\r|\n|\{/n\})+")]
    private static partial Regex LineBreaks();
}
