using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace HTTPComm;

public enum NameFault
{
    None,

    /// <summary>Nothing of it can be seen.</summary>
    Invisible,

    /// <summary>It passes for one of the server's made-up players.</summary>
    StandIn,
}

/// <summary>What players write for others to read: names, comments, and what they say in rooms.</summary>
public static partial class PlayerText
{
    /// <summary>What the names of made-up players begin with.</summary>
    public const string StandIn = "NPC";

    private const char Joiner = '\u200d', NonJoiner = '\u200c';

    /// <summary>Letters and signs by their kind, that show nothing.</summary>
    private const string Blanks = "\u115f\u1160\u2800\u3164\uffa0";

    // What looks like the letters of the mark, in Greek and Cyrillic.
    private static readonly Dictionary<char, char> Lookalikes =
        new() { ['Ν'] = 'N', ['Ρ'] = 'P', ['Р'] = 'P', ['С'] = 'C', ['Ϲ'] = 'C' };

    /// <summary>
    /// One line without markup and without marks that turn the writing round or can't be seen. Signs that are joined of
    /// several stay whole.
    /// </summary>
    public static string Clean(string? text)
    {
        var (clean, length) = (new char[text?.Length ?? 0], 0);
        foreach (var character in text ?? "")
        {
            if (character is Joiner or NonJoiner) clean[length++] = character;
            else if (KindOf(character) is UnicodeCategory.Control or UnicodeCategory.LineSeparator
                or UnicodeCategory.ParagraphSeparator) clean[length++] = ' ';
            else if (KindOf(character) != UnicodeCategory.Format) clean[length++] = character;
        }
        return WithoutTags(clean.AsSpan(0, length)).Trim();
    }

    /// <summary>What only has the signs of a tag, such as "&lt;3" or a face, stays.</summary>
    public static string WithoutTags(ReadOnlySpan<char> text)
    {
        var (left, length) = (new char[text.Length], 0);
        foreach (var character in text)
        {
            left[length++] = character;
            // A tag is removed as soon as it ends: what stood around it may then make up a tag, too.
            if (character == '>') length = StartOfTag(left.AsSpan(0, length)) ?? length;
        }
        return new string(left, 0, length);
    }

    /// <param name="name">As <see cref="Clean"/> gives it.</param>
    public static NameFault FaultOf(string name)
    {
        if (!name.EnumerateRunes().Any(IsSeen)) return NameFault.Invisible;
        var letters = Seen(name).Select(Narrow).SkipWhile(letter => !char.IsLetter(letter)).TakeWhile(char.IsLetter)
            .Select(char.ToUpperInvariant).Select(letter => Lookalikes.GetValueOrDefault(letter, letter));
        return string.Concat(letters) == StandIn ? NameFault.StandIn : NameFault.None;
    }

    /// <summary>
    /// As others read it: without the signs that only join, part or shape those around them, and with a blank for each
    /// letter that shows nothing.
    /// </summary>
    public static string Seen(string text) => string.Concat(
        text.EnumerateRunes().Where(sign => !IsHidden(sign)).Select(sign => IsBlank(sign) ? " " : $"{sign}"));

    /// <summary>Where the tag begins that ends with the text, if one does.</summary>
    private static int? StartOfTag(ReadOnlySpan<char> text) =>
        text[..^1].LastIndexOfAny('<', '>') is >= 0 and var start && Tag().IsMatch(text[start..]) ? start : null;

    /// <summary>Japanese keyboards also write wide letters, which count as the usual ones.</summary>
    public static char Narrow(char letter) => letter is >= '！' and <= '～' ? (char)(letter - '！' + '!') : letter;

    private static UnicodeCategory KindOf(char character) => CharUnicodeInfo.GetUnicodeCategory(character);

    private static bool IsBlank(Rune letter) => letter.IsBmp && Blanks.Contains((char)letter.Value);

    private static bool IsHidden(Rune sign) => Rune.GetUnicodeCategory(sign) == UnicodeCategory.Format
        || sign.Value is 0x34F or 0x2065 or (>= 0xFE00 and <= 0xFE0F) or (>= 0xE0000 and <= 0xE0FFF);

    private static bool IsSeen(Rune letter) => !IsBlank(letter)
        && Rune.GetUnicodeCategory(letter) is not (UnicodeCategory.Control or UnicodeCategory.Format
            or UnicodeCategory.SpaceSeparator or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator
            or UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark or UnicodeCategory.PrivateUse
            or UnicodeCategory.OtherNotAssigned or UnicodeCategory.Surrogate);

    [GeneratedRegex("^<(/?[a-zA-Z]+(=[^<>]*)?|#[0-9a-fA-F]+)>")]
    private static partial Regex Tag();
}
