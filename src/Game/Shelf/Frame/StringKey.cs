namespace Better;

/// <summary>A text that is hashed once, for keys that are looked up again and again.</summary>
public readonly record struct StringKey(string Value)
{
    public string Value { get; } = Value;
    public int HashCode { get; } = StringHashCode.Calculate(Value);

    public bool Equals(StringKey other) => HashCode == other.HashCode && Value == other.Value;
    public override int GetHashCode() => HashCode;

    public static implicit operator StringKey(string text) => new(text);
    public static implicit operator string(StringKey key) => key.Value;
}
