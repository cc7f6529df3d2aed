using System.Diagnostics.CodeAnalysis;

namespace Tarnel;

public static class StringExtensions
{
    public static bool IsNullOrEmpty([NotNullWhen(false)] this string? text) => string.IsNullOrEmpty(text);
}
