namespace Tarnel.Engine.Documents;

/// <summary>Helps whoever mistyped a name in a document.</summary>
public static class NearMiss
{
    private const int MostListed = 24;

    /// <summary>
    /// How an error about an unknown name ends: with the one that was probably meant, or with all there are.
    /// </summary>
    public static string Hint(string wrong, IEnumerable<string> known)
    {
        string[] names = [.. known.Distinct()];
        if (names.Length == 0) return "";
        var nearest = names.MinBy(name => Distance(wrong, name))!;
        var meant = Distance(wrong, nearest) <= Math.Max(1, wrong.Length / 3) ? nearest : Longer(wrong, names);
        if (meant is not null) return $"; did you mean \"{meant}\"?";
        return names.Length <= MostListed
            ? $"; there are: {string.Join(", ", names.Order(StringComparer.Ordinal))}"
            : "";
    }

    /// <summary>
    /// Whether two names differ by no more than case and one letter, which is no number and no ending, as of a plural.
    /// </summary>
    public static bool IsSlip(string a, string b)
    {
        if (Math.Abs(a.Length - b.Length) > 1 || Math.Min(a.Length, b.Length) < 4 || a == b) return false;
        var (start, end) = (0, 0);
        var shorter = Math.Min(a.Length, b.Length);
        while (start < shorter && Same(a[start], b[start])) start++;
        while (end < shorter - start && Same(a[^(end + 1)], b[^(end + 1)])) end++;
        ReadOnlySpan<char> restA = a.AsSpan()[start..^end], restB = b.AsSpan()[start..^end];
        if (start == shorter && a.Length != b.Length) return false;
        if (restA.ContainsAnyInRange('0', '9') || restB.ContainsAnyInRange('0', '9')) return false;
        return restA.Length <= 1 && restB.Length <= 1
            || restA.Length == 2 && restB.Length == 2 && Same(restA[0], restB[1]) && Same(restA[1], restB[0]);
    }

    /// <summary>The shortest name of which this is a part.</summary>
    private static string? Longer(string part, string[] names) => part.Length < 4
        ? null
        : names.Where(name => name.Contains(part, StringComparison.OrdinalIgnoreCase)).MinBy(name => name.Length);

    /// <summary>How many letters must be changed, added, removed or swapped; a letter's case doesn't count.</summary>
    private static int Distance(string a, string b)
    {
        var rows = new int[a.Length + 1, b.Length + 1];
        for (var i = 0; i <= a.Length; i++) rows[i, 0] = i;
        for (var j = 0; j <= b.Length; j++) rows[0, j] = j;
        for (var i = 1; i <= a.Length; i++)
        {
            for (var j = 1; j <= b.Length; j++)
            {
                var change = Same(a[i - 1], b[j - 1]) ? 0 : 1;
                rows[i, j] = Math.Min(Math.Min(rows[i - 1, j], rows[i, j - 1]) + 1, rows[i - 1, j - 1] + change);
                if (i > 1 && j > 1 && Same(a[i - 1], b[j - 2]) && Same(a[i - 2], b[j - 1]))
                    rows[i, j] = Math.Min(rows[i, j], rows[i - 2, j - 2] + 1);
            }
        }
        return rows[a.Length, b.Length];
    }

    private static bool Same(char a, char b) => char.ToLowerInvariant(a) == char.ToLowerInvariant(b);
}
