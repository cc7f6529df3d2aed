/*
 * Builds dictionaries eagerly from a sequence; the overload without an element selector passes the
 * elements themselves on to the other, which does the work.
 */
namespace Better;

/// <summary>No extensions: they would compete with the standard ones of the same name.</summary>
public static class BetterEnumerable
{
    public static Dictionary<TKey, TSource> ToDictionary<TSource, TKey>(
        IEnumerable<TSource> source, Func<TSource, TKey> keySelector, IEqualityComparer<TKey>? comparer = null)
        where TKey : notnull => ToDictionary(source, keySelector, static element => element, comparer);

    public static Dictionary<TKey, TElement> ToDictionary<TSource, TKey, TElement>(
        IEnumerable<TSource> source, Func<TSource, TKey> keySelector, Func<TSource, TElement> elementSelector,
        IEqualityComparer<TKey>? comparer = null) where TKey : notnull
    {
        ArgumentNullException.ThrowIfNull(source);
        ArgumentNullException.ThrowIfNull(keySelector);
        ArgumentNullException.ThrowIfNull(elementSelector);
        // A null comparer means the key type's default equality.
        var dictionary = new Dictionary<TKey, TElement>(comparer);
        // Add throws on a key that is already there, where the indexer would silently let the
        // later element win.
        foreach (var element in source) dictionary.Add(keySelector(element), elementSelector(element));
        return dictionary;
    }
}
