namespace Better;

/// <summary>A hash of texts that, unlike the runtime's, is the same in every run.</summary>
public static class StringHashCode
{
    private const int Seed = 5381 << 16 | 5381;

    public static int Calculate(string str) => str.Length switch
    {
        1 or 2 => WordAt(str, 0),
        3 => (str[0] * 31 + str[1]) * 31 + str[2],
        4 => ((str[0] * 31 + str[1]) * 31 + str[2]) * 31 + str[3],
        _ => OfWords(str),
    };

    /// <summary>Two sums take the words in turns.</summary>
    private static int OfWords(string text)
    {
        var (even, odd) = (Seed, Seed);
        for (var at = 0; at < text.Length; at += 4)
        {
            even = Stir(even) ^ WordAt(text, at);
            if (at + 2 < text.Length) odd = Stir(odd) ^ WordAt(text, at + 2);
        }
        return even + odd * 1566083941;
    }

    private static int Stir(int hash) => hash * 33 + (hash >> 27);

    private static int WordAt(string text, int at) => text[at] | (at + 1 < text.Length ? text[at + 1] << 16 : 0);
}
