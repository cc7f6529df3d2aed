using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Tarnel;

/// <summary>Formats whose placeholders have names: "{count:D3}".</summary>
public static partial class FormatUtility
{
    public static string NamedFormat(string format, IDictionary<string, object?> args)
    {
        List<string> names = [.. args.Keys];
        var positional = Opening().Replace(format, found =>
            names.IndexOf(found.Groups["name"].Value) is >= 0 and var index ? $"{{{index}" : found.Value);
        return string.Format(CultureInfo.CurrentCulture, positional, [.. args.Values]);
    }

    /// <summary>Takes the names from the object's public properties.</summary>
    public static string NamedFormat(string format, object? obj)
    {
        if (string.IsNullOrEmpty(format) || obj is null) return string.Format(CultureInfo.CurrentCulture, format, obj);
        var properties = obj.GetType().GetProperties(BindingFlags.Public | BindingFlags.Instance)
            .Where(property => property.GetIndexParameters().Length == 0);
        return NamedFormat(
            format, properties.ToDictionary(property => property.Name, property => property.GetValue(obj)));
    }

    // A doubled brace is matched too, so that its second half can't open a placeholder.
    [GeneratedRegex(@"\{\{|\{(?<name>[^{},:]+)")]
    private static partial Regex Opening();
}
