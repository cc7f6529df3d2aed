namespace Brelix;

public static class DebugTextUtil
{
    /// <summary>Any one of the words is enough; an empty one is in every text.</summary>
    public static bool MatchSearchText(string? searchText, string targetText, bool caseSensitive)
    {
        var comparison = caseSensitive ? StringComparison.Ordinal : StringComparison.OrdinalIgnoreCase;
        return (searchText ?? "").Split(' ').Any(word => targetText.Contains(word, comparison));
    }
}
