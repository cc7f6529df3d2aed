/*
 * Converts names between two spellings, bytes to and from hex digits, and lists to and from
 * comma-separated text, and fills formats by name. The methods keep no state, and the patterns
 * they use stand at the end.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace VkoUI;

public static partial class TextUtility
{
    /// <summary>
    /// The pattern needs a character before the capital, so the first letter gets no underscore:
    /// "MaxHp" becomes "max_hp". Matches don't overlap, so "ABC" becomes "a_bc".
    /// </summary>
    public static string CamelCaseToUnderscoreSeparated(string text) =>
        BeforeCapital().Replace(text, "$1_$2").ToLowerInvariant();

    /// <summary>
    /// Only a small letter at the start or after an underscore is raised, and its underscore
    /// dropped: "max_hp" becomes "MaxHp", but "item_2" becomes "Item_2".
    /// </summary>
    public static string UnderscoreSeparatedToCamelCase(string text) =>
        WordStart().Replace(text, match => match.Groups[1].Value.ToUpperInvariant());

    public static string ToHexString(byte[] bytes) => Convert.ToHexStringLower(bytes);

    /// <summary>A last digit without a partner is left out.</summary>
    public static byte[] FromHexString(string text) => Convert.FromHexString(text.AsSpan(0, text.Length / 2 * 2));

    /// <summary>Fills a format whose places have names: "{name} has {count}".</summary>
    public static string FormatFromDictionary(string format, IReadOnlyDictionary<string, string> values)
    {
        List<string> names = [.. values.Keys];
        // Swaps each known name for its place among the keys, so "{name} has {count}" becomes "{0}
        // has {1}"; the values must then come in the order of the keys.
        var numbered = Place().Replace(format, place =>
            names.IndexOf(place.Groups[1].Value) is >= 0 and var index ? $"{{{index}}}" : place.Value);
        return string.Format(CultureInfo.InvariantCulture, numbered, [.. values.Values]);
    }

    public static int[]? CommaSeparatedToIntArray(string? origin) =>
        CommaSeparatedToStringArray(origin)?.Select(piece => int.Parse(piece, CultureInfo.InvariantCulture)).ToArray();

    public static string IntArrayToCommaSeparated(int[]? array) => string.Join(',', array ?? []);

    /// <summary>
    /// Empty text gives null and not an empty array, and callers must expect that.
    /// </summary>
    public static string[]? CommaSeparatedToStringArray(string? origin) =>
        string.IsNullOrEmpty(origin) ? null : origin.Split(',', StringSplitOptions.TrimEntries);

    [GeneratedRegex("(.)([A-Z])")]
    private static partial Regex BeforeCapital();

    [GeneratedRegex("(?:^|_)([a-z])")]
    private static partial Regex WordStart();

    [GeneratedRegex(@"\{([^{}]+)\}")]
    private static partial Regex Place();
}
