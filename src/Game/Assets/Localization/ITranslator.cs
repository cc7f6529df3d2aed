using System.Diagnostics.CodeAnalysis;

namespace Tarnel;

/// <summary>Turns a text that a document or code holds into the language that is shown.</summary>
public interface ITranslator
{
    [return: NotNullIfNotNull(nameof(text))]
    string? Translate(string? text);
}

/// <summary>Translates with the language source. A text without a translation stays as it is.</summary>
public sealed class DefaultTranslator : ITranslator
{
    [return: NotNullIfNotNull(nameof(text))]
    public string? Translate(string? text) =>
        !string.IsNullOrEmpty(text) && QRBLocalize.Find(text) is { Length: > 0 } translation ? translation : text;
}
