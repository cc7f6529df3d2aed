/*
 * Helpers shared by the text tests: they make engines with the fonts beside the test program, lay
 * text out, measure it, and turn a layout into a string to compare. Set and WidthOf make an engine
 * of their own in each call, so languages and styles set by one test do not reach another.
 */
using System.Numerics;
using System.Text;
using Tarnel.Engine.Text;

namespace Tarnel.Engine.Tests.Text;

internal static class TestText
{
    public static string FontFolder { get; } = Path.Combine(AppContext.BaseDirectory, "fonts");

    public static TextEngine NewEngine(string language = "en") => new(new FontSet(FontFolder, language));

    public static TextLayout Set(string text, TextFormat format, Vector2 box, bool isPlain = false)
    {
        var layout = new TextLayout(NewEngine());
        layout.Set(text, format, isPlain);
        layout.Arrange(box);
        return layout;
    }

    public static float WidthOf(string text, TextFormat format)
    {
        var layout = new TextLayout(NewEngine());
        layout.Set(text, format, isPlain: true);
        return layout.Measure().X;
    }

    /// <summary>What shows, with a bar between lines.</summary>
    public static string Lines(TextLayout layout)
    {
        var text = new StringBuilder();
        foreach (var line in layout.Lines)
        {
            // Empty lines keep their bar, so "two\n\nthree" gives two||three.
            if (text.Length > 0) text.Append('|');
            foreach (var c in layout.Characters[line.Start..line.VisibleEnd]) text.Append(new Rune(c.Code));
            // The ellipsis is a flag of the line and not one of its characters, so it is added
            // here.
            if (line.HasEllipsis) text.Append('…');
        }
        return text.ToString();
    }
}
