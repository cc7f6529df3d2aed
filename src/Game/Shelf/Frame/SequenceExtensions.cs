namespace Tarnel;

public static class EnumerableExtension
{
    /// <summary>A sequence of this one value.</summary>
    public static IEnumerable<T> Yield<T>(this T value)
    {
        yield return value;
    }
}

/// <summary>A list as a stack whose top is its first element.</summary>
public static class IListExtensions
{
    public static T Pop<T>(this IList<T> list)
    {
        var first = list[0];
        list.RemoveAt(0);
        return first;
    }

    public static void Push<T>(this IList<T> list, T item) => list.Insert(0, item);
}
