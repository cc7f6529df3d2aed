namespace Better;

/// <summary>Chooses for a type of key a comparer that allocates nothing.</summary>
public static class EqualityComparerFactory
{
    public static readonly StringEqualityComparer StringEqualityComparer = new();
    public static readonly StringKeyEqualityComparer StringKeyEqualityComparer = new();

    /// <summary>Nothing for types that are best left to their own equality.</summary>
    public static IEqualityComparer<T>? Create<T>() => Type.GetTypeCode(typeof(T)) switch
    {
        >= TypeCode.Char and <= TypeCode.UInt32 => new Int32EqualityComparer<T>(),
        TypeCode.Int64 => new Int64EqualityComparer<T>(),
        TypeCode.UInt64 => new UInt64EqualityComparer<T>(),
        TypeCode.String => (IEqualityComparer<T>)(object)StringEqualityComparer,
        _ => StringKeyEqualityComparer as IEqualityComparer<T>,
    };
}

/// <summary>The runtime compares and hashes whole numbers and enumerations without boxing them.</summary>
public abstract class IntegerEqualityComparer<T> : IEqualityComparer<T>
{
    public bool Equals(T? x, T? y) => EqualityComparer<T>.Default.Equals(x, y);
    public int GetHashCode(T obj) => EqualityComparer<T>.Default.GetHashCode(obj!);
}

public sealed class Int32EqualityComparer<T> : IntegerEqualityComparer<T>;

public sealed class Int64EqualityComparer<T> : IntegerEqualityComparer<T>;

public sealed class UInt64EqualityComparer<T> : IntegerEqualityComparer<T>;

public sealed class StringEqualityComparer : IEqualityComparer<string>
{
    public bool Equals(string? x, string? y) => x == y;
    public int GetHashCode(string obj) => StringHashCode.Calculate(obj);
}

public sealed class StringKeyEqualityComparer : IEqualityComparer<StringKey>
{
    public bool Equals(StringKey x, StringKey y) => x.Value == y.Value;
    public int GetHashCode(StringKey obj) => obj.HashCode;
}
