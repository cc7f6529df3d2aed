using System.Text.Json;

namespace Tarnel.Error;

/// <summary>The game's messages, where they are loaded.</summary>
public interface ILoadedTexts
{
    /// <summary>Null when there is no such text, or none is loaded yet.</summary>
    string? Find(string label);
}

/// <summary>
/// Texts of error dialogs. Built-in ones serve while the game's own are not there: what failed may be their loading.
/// </summary>
public sealed class ErrorTexts(Container container)
{
    private readonly Dictionary<string, Dictionary<string, string>> _builtIn = [];

    /// <summary>The label itself where there is no text.</summary>
    public string this[string label] => Find(label) ?? label;

    public string? Find(string label) =>
        container.ResolveAll<ILoadedTexts>().Select(texts => texts.Find(label)).FirstOrDefault(text => text is not null)
        ?? FindBuiltIn(TPLanguage.CurrentLanguage.Code, label)
        ?? FindBuiltIn(TPLanguage.EnglishCode, label);

    private string? FindBuiltIn(string language, string label)
    {
        var name = $"{language}/{label.Split('.')[0]}";
        if (!_builtIn.TryGetValue(name, out var texts)) _builtIn[name] = texts = Read(name);
        return texts.GetValueOrDefault(label);
    }

    private static Dictionary<string, string> Read(string name)
    {
        using var stream = typeof(ErrorTexts).Assembly.GetManifestResourceStream(name);
        return stream is null ? [] : JsonSerializer.Deserialize<Dictionary<string, string>>(stream)!;
    }
}
