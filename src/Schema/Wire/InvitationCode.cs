using System.Text.RegularExpressions;

namespace HTTPComm;

/// <summary>A player's id in eight letters. It is no secret: whoever enters it only does its owner a favour.</summary>
public static partial class InvitationCode
{
    private const string Letters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";
    private const int Length = 8, Bits = 5;

    // The two undo each other within the mask; so neighbours' codes look unlike, and a slip finds nobody.
    private const long Mask = (1L << Length * Bits) - 1, Mix = 0x9E3779B97F, Unmix = 0x4C19BC067F;

    public static string Of(long userId) => new([.. Enumerable.Range(0, Length)
        .Select(place => Letters[(int)(((userId * Mix & Mask) >> place * Bits) % Letters.Length)])]);

    /// <summary>0 for what is no code.</summary>
    public static long OwnerOf(string? code)
    {
        var digits = (code ?? "").Trim().ToUpperInvariant().Select(letter => (long)Letters.IndexOf(letter)).ToList();
        if (digits.Count != Length || digits.Contains(-1)) return 0;
        return digits.Select((digit, place) => digit << place * Bits).Sum() * Unmix & Mask;
    }

    /// <summary>The code in an invitation that is pasted whole, or the text itself where none stands in it.</summary>
    public static string FindIn(string text)
    {
        var narrow = string.Concat(text.Select(PlayerText.Narrow));
        if (Told().Matches(narrow) is [.., var told]) return told.Groups[1].Value;
        var words = string.Concat(narrow.Select(c => char.IsAsciiLetterOrDigit(c) ? c : ' '));
        // A link would stand before it.
        return words.Split(' ').LastOrDefault(word => word.Length == Length && word.All(Letters.Contains)) ?? text;
    }

    /// <summary>As each language's invitation ends. What is pasted with it, such as a name, can look like a code.</summary>
    [GeneratedRegex($"(?:[Cc]ode|コード|코드|码)[^A-Za-z0-9]*:[^A-Za-z0-9]*([{Letters}]{{8}})(?![A-Za-z0-9])")]
    private static partial Regex Told();
}
