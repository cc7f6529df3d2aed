/*
 * Picks the ascending or descending standard sort by a flag, for the first key and for those after
 * it.
 */
namespace Tarnel;

/// <summary>Stable sorting with the direction as a value.</summary>
public static class EnumerableExtensions
{
    public static IOrderedEnumerable<T> OrderBy<T, TKey>(
        this IEnumerable<T> source, bool isAscending, Func<T, TKey> keySelector) =>
        isAscending ? source.OrderBy(keySelector) : source.OrderByDescending(keySelector);

    /// <summary>
    /// Decides only between items that the earlier keys left equal; each key has its own direction.
    /// </summary>
    public static IOrderedEnumerable<T> ThenBy<T, TKey>(
        this IOrderedEnumerable<T> ordered, bool isAscending, Func<T, TKey> keySelector) =>
        isAscending ? ordered.ThenBy(keySelector) : ordered.ThenByDescending(keySelector);
}
