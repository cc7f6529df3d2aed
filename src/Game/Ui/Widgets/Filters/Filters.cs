namespace VkoUI;

public static class Filters
{
    /// <summary>A group of a filter in which nothing is ticked lets everything through.</summary>
    public static bool Lets<T>(this IReadOnlyList<T>? ticked, T value) =>
        ticked is null or [] || ticked.Contains(value);

    /// <summary>Whether any of these isn't ticked.</summary>
    public static bool Lacks<T>(this IReadOnlyList<T> ticked, T first, T last) where T : struct, Enum =>
        Enum.GetValues<T>()
            .Any(value => value.CompareTo(first) >= 0 && value.CompareTo(last) <= 0 && !ticked.Contains(value));

    public static List<T> AllButNone<T>() where T : struct, Enum => [.. Enum.GetValues<T>().Skip(1)];

    /// <summary>What a filter button says, after the message that is given.</summary>
    public static string Caption(bool isFiltered, string? label)
    {
        var state = TextTranslateSetting.Default.GetText(
            isFiltered ? TextTranslateSetting.TextType.FILTERERED : TextTranslateSetting.TextType.FILTER);
        return string.IsNullOrEmpty(label) ? state : $"{LocalizeTranslator.Translate(label)} {state}";
    }
}
