namespace Tarnel.Master;

public static class RowGroups
{
    /// <summary>A group that a join can't do without.</summary>
    /// <param name="reported">What the message names in place of the key.</param>
    public static IEnumerable<TRow> Require<TKey, TRow>(
        this ILookup<TKey, TRow> groups, TKey key, string table, object? reported = null) =>
        groups.Contains(key) ? groups[key] : throw new MissingRowException(table, reported ?? key);
}
