using System.Globalization;

namespace Tarnel.Master;

/// <summary>
/// How one language writes numbers, and what it joins to numbers and names. As the provider of a format it understands
/// <list type="bullet">
/// <item>"{0}" with a whole number: written in groups. What only looks like a number (somebody's id, a year, a code) goes
/// into a text as a string.</item>
/// <item>"{0:one person|# people}": the form for that number, which stands for "#".</item>
/// <item>"{0:de}" with a name, in French: "de Calder", but "d’Ysmay".</item>
/// </list>
/// </summary>
public sealed class Phrasing : IFormatProvider, ICustomFormatter
{
    private static readonly Phrasing German = new(".", ",", "\u202F%", "{0:0.00}\u00A0{1}");
    private static readonly Phrasing French = new("\u202F", ",", "\u202F%", "{0:0.00}\u00A0{1}", isNoneSingular: true);
    private static readonly Phrasing Others = new(",", ".", "%", "{1}{0:0.00}");

    private readonly NumberFormatInfo _signs;
    private readonly string _percentSign, _price;
    private readonly bool _isNoneSingular;

    private Phrasing(string groups, string decimals, string percentSign, string price, bool isNoneSingular = false)
    {
        _signs = new() { NumberGroupSeparator = groups, NumberDecimalSeparator = decimals };
        (_percentSign, _price, _isNoneSingular) = (percentSign, price, isNoneSingular);
    }

    public static Phrasing Of(TPLanguage.Language language) => language.Code switch
    {
        TPLanguage.GermanCode => German,
        TPLanguage.FrenchCode => French,
        _ => Others,
    };

    /// <summary>"12,345", which a German reads as "12.345".</summary>
    public string Number(long value) => value.ToString("#,0", _signs);

    /// <summary>"4.2%" for 4.2, with no more decimals than are needed or wanted.</summary>
    public string Percent(double value, int decimals = 2) =>
        Math.Round(value, decimals, MidpointRounding.AwayFromZero).ToString("#,0.###", _signs) + _percentSign;

    /// <summary>"$2.99", which a German reads as "2,99 $".</summary>
    public string Price(double amount, string sign) => string.Format(_signs, _price, amount, sign);

    public object? GetFormat(Type? formatType) =>
        formatType == typeof(ICustomFormatter) ? this : formatType == typeof(NumberFormatInfo) ? _signs : null;

    public string Format(string? format, object? arg, IFormatProvider? formatProvider)
    {
        if (format?.Split('|') is [var one, var more])
        {
            var number = Format(null, arg, null);
            return (number == "1" || (number == "0" && _isNoneSingular) ? one : more).Replace("#", number);
        }
        return arg switch
        {
            int number when format is null or "" => Number(number),
            long number when format is null or "" => Number(number),
            string name when format is [>= 'a' and <= 'z', ..] => Join(format, name),
            // Views are given some amounts as text.
            string text when long.TryParse(text, _signs, out var number) && format is { Length: > 0 } =>
                number.ToString(format, _signs),
            IFormattable value => value.ToString(format, _signs),
            _ => arg?.ToString() ?? "",
        };
    }

    /// <summary>The word before a name loses its last letter where the name begins with a vowel.</summary>
    private static string Join(string word, string name) =>
        name is [var first, ..] && "AEIOUYÀÂÉÈÊÎÔÛaeiouyàâéèêîôû".Contains(first) ? $"{word[..^1]}’{name}" : $"{word} {name}";
}
