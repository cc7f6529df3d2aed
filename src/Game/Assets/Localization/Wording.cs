using System.Text.RegularExpressions;

namespace Tarnel;

/// <summary>Puts numbers and names into the game's texts as the current language writes them.</summary>
public static partial class Wording
{
    /// <summary>The number of ㄹ among the consonants that end a syllable.</summary>
    private const int Rieul = 8;

    public static Phrasing Culture => Phrasing.Of(TPLanguage.CurrentLanguage);

    /// <exception cref="FormatException">The format is faulty, or wants more values.</exception>
    public static string Format(string format, params ReadOnlySpan<object?> values) =>
        FitParticles(string.Format(Culture, format, values));

    /// <summary>
    /// Korean texts write both forms of a particle after a name or number, such as "은(는)"; the one that sounds right
    /// stays.
    /// </summary>
    public static string FitParticles(string text) =>
        TPLanguage.CurrentLanguage == TPLanguage.Korean ? Particle().Replace(text, Choose) : text;

    private static string Choose(Match match)
    {
        var (last, after, forms) = (match.Groups[1].Value[0], match.Groups[2].Value, match.Groups[3].Value);
        var final = FinalOf(last);
        var (closed, open) = forms switch
        {
            "은(는)" => ("은", "는"),
            "이(가)" => ("이", "가"),
            "을(를)" => ("을", "를"),
            "과(와)" => ("과", "와"),
            "아(야)" => ("아", "야"),
            "이(라)" => ("이라", "라"),
            _ => ("으로", "로"),
        };
        // After ㄹ one says 로.
        var isClosed = final > 0 && !(closed == "으로" && final == Rieul);
        return last + after + (isClosed ? closed : open);
    }

    /// <summary>The number of the consonant that ends a syllable, a digit or a letter as it is read; 0 for none.</summary>
    private static int FinalOf(char last) => last switch
    {
        >= '가' and <= '힣' => (last - '가') % 28,
        '1' or '7' or '8' or 'l' or 'L' or 'r' or 'R' => Rieul,
        '0' or '3' or '6' or 'm' or 'M' or 'n' or 'N' => 1,
        _ => 0,
    };

    [GeneratedRegex(@"([\w%])((?:</?[a-z]+[^<>]*>|[""'”’»」』)])*)(은\(는\)|이\(가\)|을\(를\)|과\(와\)|아\(야\)|이\(라\)|으로\(로\))")]
    private static partial Regex Particle();
}
