namespace Better;

/// <summary>
/// The standard set, with the comparer of <see cref="EqualityComparerFactory"/> unless it is given one.
/// </summary>
public class HashSet<T>(IEnumerable<T> collection, IEqualityComparer<T>? comparer = null)
    : System.Collections.Generic.HashSet<T>(collection, comparer ?? EqualityComparer)
{
    public static readonly IEqualityComparer<T>? EqualityComparer = EqualityComparerFactory.Create<T>();

    public HashSet(IEqualityComparer<T>? comparer = null) : this([], comparer) { }
}
