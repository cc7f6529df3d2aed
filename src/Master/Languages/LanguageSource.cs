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

    private readonly Dictionary<string, Dictionary<string, string>> _termsByCode;

    private LanguageSource(Dictionary<string, Dictionary<string, string>> termsByCode) => _termsByCode = termsByCode;

    public IEnumerable<TPLanguage.Language> Languages =>
        TPLanguage.Languages.Where(l => _termsByCode.ContainsKey(l.Code));

    public static LanguageSource Read(byte[] file) =>
        new(JsonSerializer.Deserialize<Dictionary<string, Dictionary<string, string>>>(file) ?? []);

    public static byte[] Write(
        IEnumerable<(TPLanguage.Language Language, IEnumerable<(string Source, string Text)> Texts)> languages) =>
        JsonSerializer.SerializeToUtf8Bytes(languages.ToDictionary(
            language => language.Language.Code,
            language => language.Texts.ToDictionary(text => GetPrimaryTerm(text.Source), text => text.Text)));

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
        _termsByCode.GetValueOrDefault(language.Code)?.GetValueOrDefault(GetPrimaryTerm(text));

    [GeneratedRegex(@"(\r|\n|\{/n\})+")]
    private static partial Regex LineBreaks();
}
