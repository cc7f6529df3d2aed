/*
 * Checks how numbers, plurals, prices and percentages are written per language. Phrasing.Of gives
 * an object that string.Format takes as its format provider and that also offers Price and
 * Percent.
 */
namespace Tarnel.Master.Tests;

public sealed class PhrasingTests
{
    /// <summary>
    /// Plain numbers are grouped even without a format, but a string of digits only when a format
    /// asks for it. In plural forms # becomes the grouped number; zero takes the second form in
    /// English and the first in French.
    /// </summary>
    [Theory]
    [InlineData("en", "{0}", 12345, "12,345")]
    [InlineData("de", "{0}", 12345L, "12.345")]
    [InlineData("fr", "{0}", -12345, "-12\u202F345")]
    [InlineData("de", "{0:0.0}", 4.2f, "4,2")]
    [InlineData("de", "{0}", "12345", "12345")]
    [InlineData("de", "×{0:#,0}", "12345", "×12.345")]
    [InlineData("en", "{0:one gem|# gems}", 1, "one gem")]
    [InlineData("en", "{0:one gem|# gems}", 0, "0 gems")]
    [InlineData("fr", "{0:# joyau|# joyaux}", 0, "0 joyau")]
    [InlineData("de", "{0:ein Stein|# Steine}", 1500, "1.500 Steine")]
    [InlineData("en", "{0:one gem|# gems}", "20", "20 gems")]
    [InlineData("fr", "Équipement {0:de}", "Ysmay", "Équipement d’Ysmay")]
    [InlineData("fr", "Équipement {0:de}", "Calder", "Équipement de Calder")]
    public void A_language_writes_numbers_and_what_stands_beside_them(
        string code, string format, object value, string written) =>
        Assert.Equal(written, string.Format(Phrasing.Of(TPLanguage.GetLanguage(code)!), format, value));

    /// <summary>
    /// German and French put the sign last, after a no-break space.
    /// </summary>
    [Theory]
    [InlineData("en", "$2.99")]
    [InlineData("ja", "$2.99")]
    [InlineData("de", "2,99\u00A0$")]
    [InlineData("fr", "2,99\u00A0$")]
    public void A_price_has_its_sign_where_the_language_has_it(string code, string written) =>
        Assert.Equal(written, Phrasing.Of(TPLanguage.GetLanguage(code)!).Price(2.99, "$"));

    /// <summary>
    /// The value is already a percentage, not a fraction. Decimals are an upper limit: 2.999 with
    /// one rounds to 3.0 and is written as 3.
    /// </summary>
    [Theory]
    [InlineData("en", 15, 2, "15%")]
    [InlineData("de", 4.2, 2, "4,2\u202F%")]
    [InlineData("de", 0.375, 3, "0,375\u202F%")]
    [InlineData("fr", 2.999, 1, "3\u202F%")]
    public void A_share_has_no_more_decimals_than_it_needs(string code, double value, int decimals, string written) =>
        Assert.Equal(written, Phrasing.Of(TPLanguage.GetLanguage(code)!).Percent(value, decimals));
}
