namespace Tarnel.Engine.Content;

/// <summary>Names from outside become paths; these are the ones that stay in their folder on every system.</summary>
public static class ContentNames
{
    private const int Longest = 200;

    /// <summary>Letters, digits, '-', '_' and single inner dots.</summary>
    public static bool IsName(string name) =>
        name is { Length: > 0 and <= Longest } and not (['.', ..] or [.., '.'])
        && !name.Contains("..", StringComparison.Ordinal)
        && name.All(c => char.IsAsciiLetterOrDigit(c) || c is '-' or '_' or '.');

    /// <summary>Names with a '/' between them, as an asset hash may be.</summary>
    public static bool IsPath(string path) => path.Length <= Longest && path.Split('/').All(IsName);
}
