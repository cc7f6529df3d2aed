using System.Globalization;

namespace Tarnel;

/// <summary>What other players write reaches every screen clean and cut to size.</summary>
public static class OthersText
{
    /// <summary>For a text that reads markup.</summary>
    public static string AsPlain(this string text) => text.Replace('<', '＜');

    public static string CutTo(this string? text, int length)
    {
        if (string.IsNullOrWhiteSpace(text)) return "";
        // Far more than can be shown is not even looked at.
        var start = text.Length > length * 8 ? text[..(length * 8)] : text;
        var line = PlayerText.Clean(start);
        var letters = new StringInfo(line);
        return letters.LengthInTextElements <= length ? line : letters.SubstringByTextElements(0, length);
    }
}
