namespace VkoUI;

/// <summary>Both tests hold whichever of the two texts is the shorter one.</summary>
public static class StringExt
{
    public static bool CustomStartsWith(this string a, string b) =>
        a.AsSpan().StartsWith(b) || b.AsSpan().StartsWith(a);

    public static bool CustomEndsWith(this string a, string b) => a.AsSpan().EndsWith(b) || b.AsSpan().EndsWith(a);
}
