/*
 * Keeps translators in a registry held by the current world, keyed by their runtime type. The
 * shorter overloads end in the generic lookup, which hands the text to the translator found, or
 * logs a warning and returns it untranslated.
 */
using System.Diagnostics.CodeAnalysis;

namespace Tarnel;

/// <summary>The translators of a world, one of each type.</summary>
public static class LocalizeTranslator
{
    private static Dictionary<Type, ITranslator> Translators => World.Current.Only<Registry>().Translators;
    private static string Registered => string.Join(", ", Translators.Keys);

    [Spare] public static void AddTranslator(ITranslator translator)
    {
        // The first of a type stays; a second is dropped with a warning.
        if (Translators.TryAdd(translator.GetType(), translator)) return;
        DefaultLogger.LogWarning(
            $"Already registered translator({translator.GetType()}). registered translators => {Registered}");
    }

    /// <summary>Translates a message's label or another source text with the default translator.</summary>
    [return: NotNullIfNotNull(nameof(text))]
    public static string? Translate(string? text) => Translate<DefaultTranslator>(text);

    /// <summary>
    /// The format is looked up with its placeholders, as "{0} left", and only then filled, so
    /// values are never translated themselves.
    /// </summary>
    public static string Translate(string textFormat, params ReadOnlySpan<object?> args) =>
        Wording.Format(Translate(textFormat), args);

    [return: NotNullIfNotNull(nameof(text))]
    public static string? Translate<T>(string? text) where T : ITranslator
    {
        // The match is exact: asking for a base type or interface finds nothing.
        if (Translators.TryGetValue(typeof(T), out var translator)) return translator.Translate(text);
        DefaultLogger.LogWarning($"Not registered translator({typeof(T)}). registered translators => {Registered}");
        return text;
    }

    private sealed class Registry
    {
        public Dictionary<Type, ITranslator> Translators { get; } =
            new() { [typeof(DefaultTranslator)] = new DefaultTranslator() };
    }
}
