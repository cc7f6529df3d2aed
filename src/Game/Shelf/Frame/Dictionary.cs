namespace Better;

/// <summary>
/// The standard map, with the comparer of <see cref="EqualityComparerFactory"/> unless it is given one.
/// </summary>
public class Dictionary<TKey, TValue> : System.Collections.Generic.Dictionary<TKey, TValue> where TKey : notnull
{
    public static readonly IEqualityComparer<TKey>? EqualityComparer = EqualityComparerFactory.Create<TKey>();

    public Dictionary(IEqualityComparer<TKey>? comparer = null) : this(0, comparer) { }

    public Dictionary(int capacity, IEqualityComparer<TKey>? comparer = null)
        : base(capacity, comparer ?? EqualityComparer) { }

    public Dictionary(IDictionary<TKey, TValue> dictionary, IEqualityComparer<TKey>? comparer = null)
        : base(dictionary, comparer ?? EqualityComparer) { }
}
