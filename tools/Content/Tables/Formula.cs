/*
 * Evaluates a formula by recursive descent: Sum calls Product, Product calls Factor, and Factor
 * goes back to Sum for brackets, so the nesting of the calls is the precedence. The methods share
 * _at, which only moves forward. Take and Next skip blanks before they look, and a sign is used up
 * only where it matches.
 */
using System.Globalization;

namespace Tarnel.Content.Tables;

/// <summary>Whole-number arithmetic with named numbers, for curves: "20 * (Level - 1)".</summary>
public sealed class Formula
{
    private readonly string _text;
    private readonly IReadOnlyDictionary<string, long> _names;
    private int _at;

    private Formula(string text, IReadOnlyDictionary<string, long> names) => (_text, _names) = (text, names);

    /// <exception cref="FormatException">The text is no formula.</exception>
    public static long Evaluate(string text, IReadOnlyDictionary<string, long> names)
    {
        var formula = new Formula(text, names);
        var value = formula.Sum();
        // Without this check "2 3" would count as 2; here it fails with '3' left over.
        return formula.Next() == '\0'
            ? value
            : throw new FormatException($"'{text[formula._at..]}' is left over in '{text}'");
    }

    private long Sum()
    {
        var value = Product();
        while (true)
        {
            if (Take('+')) value += Product();
            else if (Take('-')) value -= Product();
            else return value;
        }
    }

    private long Product()
    {
        // Works from left to right in whole numbers: "7 / 2 * 2" is 3 * 2 = 6. Dividing by 0
        // throws a DivideByZeroException, which RowReader.Set catches along with the
        // FormatException.
        var value = Factor();
        while (true)
        {
            if (Take('*')) value *= Factor();
            else if (Take('/')) value /= Factor();
            else if (Take('%')) value %= Factor();
            else return value;
        }
    }

    private long Factor()
    {
        // The minus binds tighter than a product and may be repeated: "--3" is 3.
        if (Take('-')) return -Factor();
        if (Take('('))
        {
            var value = Sum();
            return Take(')') ? value : throw new FormatException($"')' is missing in '{_text}'");
        }
        Next();
        var start = _at;
        while (_at < _text.Length && char.IsLetterOrDigit(_text[_at])) _at++;
        var word = _text[start.._at];
        // Only digits make a number. Anything else, even the empty word where an operand is
        // missing, has to be among the names.
        if (long.TryParse(word, NumberStyles.None, CultureInfo.InvariantCulture, out var number)) return number;
        return _names.TryGetValue(word, out var named)
            ? named
            : throw new FormatException($"'{word}' in '{_text}' is no number");
    }

    private bool Take(char sign)
    {
        if (Next() != sign) return false;
        _at++;
        return true;
    }

    private char Next()
    {
        while (_at < _text.Length && _text[_at] == ' ') _at++;
        return _at < _text.Length ? _text[_at] : '\0';
    }
}
