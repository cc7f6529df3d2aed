/*
 * Compares the time for setting fifty texts with the "ja" layout to that with the "en" one, at a
 * wide and at a narrow width. Run yields the two ratios, where 1.2 means a fifth longer.
 */
using System.Numerics;
using Tarnel.Engine.Text;

namespace Tarnel.Bench;

/// <summary>
/// Setting the texts of a Japanese list, whose lines end between phrases, against the same texts where any character may
/// end a line.
/// </summary>
internal static class Texts
{
    private const string Words = "ひとつごとにステータスが上がり、スキルが強くなるものもあります。";

    /// <summary>
    /// The number at the end makes all fifty texts different.
    /// </summary>
    private static readonly string[] All = [.. Enumerable.Range(0, 50).Select(number => $"{Words}{number}")];
    private static readonly TextFormat Format = new() { Size = 24 };

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        yield return ("a Japanese text on one line, against one without phrases", Ratio(2000), 1.2);
        yield return ("a Japanese text on three lines, against one without phrases", Ratio(300), 2);
    }

    private static double Ratio(float width)
    {
        var (phrases, plain) = (NewLayout("ja"), NewLayout("en"));
        var (withPhrases, without) = (double.MaxValue, double.MaxValue);
        // Both layouts are measured in turn within a round, so a slow spell of the machine doesn't
        // fall on one alone. The best of 250 runs counts for each.
        for (var round = 0; round < 50; round++)
        {
            withPhrases = Math.Min(withPhrases, Timing.BestOf(5, () => SetAll(phrases, width)));
            without = Math.Min(without, Timing.BestOf(5, () => SetAll(plain, width)));
        }
        return withPhrases / without;
    }

    private static TextLayout NewLayout(string language) =>
        new(new TextEngine(new FontSet(Path.Combine(AppContext.BaseDirectory, "fonts"), language)));

    private static void SetAll(TextLayout layout, float width)
    {
        foreach (var text in All)
        {
            // Arrange works on the text set just before, so the order matters.
            layout.Set(text, Format);
            layout.Arrange(new Vector2(width, 400));
        }
    }
}
