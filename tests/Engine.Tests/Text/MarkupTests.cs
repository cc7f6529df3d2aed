/*
 * Checks how markup tags change the look of characters. Read lays a text out and writes it back
 * with the look of each stretch in brackets, in the short form that Look makes, so that a case is
 * one string to compare. Crossed, unclosed, unknown and endless tags are among the cases, and must
 * leave readable text behind. The base size is 20 throughout, and relative sizes are worked out
 * from it.
 */
using System.Numerics;
using System.Text;
using Tarnel.Engine.Text;

namespace Tarnel.Engine.Tests.Text;

public class MarkupTests
{
    private readonly TextEngine _engine = TestText.NewEngine();

    public MarkupTests()
    {
        _engine.Styles.Add("Negative", "<color=#ff0000><b>", "</b></color>");
        // This style opens itself, so reading it must come to an end; the case that uses it
        // expects text with no look at all.
        _engine.Styles.Add("Endless", "<style=Endless>", "</style>");
    }

    /// <summary>Each piece of one look is followed by that look in brackets.</summary>
    [Theory]
    [InlineData("a<b>b</b>c", "a[]b[b]c[]")]
    [InlineData("<b>a<i>b</b>c</i>d", "a[b]b[bi]c[i]d[]")] // crossed
    [InlineData("<b>a<u>b", "a[b]b[bu]")] // never closed
    [InlineData("a</b></color>b", "ab[]")] // never opened
    [InlineData("<color=#ff0000>a<color=#00ff00>b</color>c</color>", "a[#FF0000FF]b[#00FF00FF]c[#FF0000FF]")]
    [InlineData("<color=#ff0000>a<size=50%>b</color>c</size>", "a[#FF0000FF]b[#FF0000FF 10]c[10]")]
    [InlineData("<color=#00000000>a</color><alpha=#80>b", "a[#00000000]b[80]")]
    [InlineData("<color=\"white\">a", "a[#FFFFFFFF]")]
    [InlineData("<size=30>a</size><size=+4>b</size><size=-4>c<size=1.5em>d", "a[30]b[24]c[16]d[30]")]
    [InlineData("<style=\"Negative\">3</style>/8", "3[#FF0000FFb]/8[]")]
    [InlineData("<style=Unknown>a</style>b<style=Endless>c", "abc[]")]
    [InlineData("a<BR>b", "a\nb[]")]
    [InlineData("HP<50 & <3 <bold>x</bold> <size=big>y <", "HP<50 & <3 <bold>x</bold> <size=big>y <[]")]
    [InlineData("<voffset=0.5em>a</voffset><cspace=3>b", "a[^10]b[]")]
    public void Tags_set_the_look_of_what_follows(string text, string looks) => Assert.Equal(looks, Read(text, false));

    [Fact]
    public void Plain_text_is_never_read_for_markup() =>
        Assert.Equal("<b>Aria</b><br>[]", Read("<b>Aria</b><br>", isPlain: true));

    /// <summary>
    /// The box takes "the old k", so "find the" fits on one line. Bound by nobr, "the old" moves
    /// down as a whole and leaves no room for "key", which makes a third line.
    /// </summary>
    [Fact]
    public void Text_in_nobr_moves_to_the_next_line_whole()
    {
        var format = new TextFormat { Size = 20 };
        var box = new Vector2(TestText.WidthOf("the old k", format), 100);
        Assert.Equal("find the|old key", TestText.Lines(TestText.Set("find the old key", format, box)));
        Assert.Equal("find|the old|key", TestText.Lines(TestText.Set("find <nobr>the old</nobr> key", format, box)));
    }

    /// <summary>
    /// Arrange comes first, as the looks are read from the characters it leaves. The box is 1000
    /// wide, so the cases do not wrap.
    /// </summary>
    private string Read(string text, bool isPlain)
    {
        var layout = new TextLayout(_engine);
        layout.Set(text, new TextFormat { Size = 20 }, isPlain);
        layout.Arrange(new Vector2(1000, 100));
        var looks = new StringBuilder();
        for (var i = 0; i < layout.Characters.Length; i++)
        {
            ref readonly var c = ref layout.Characters[i];
            looks.Append(new Rune(c.Code));
            // A look is written where a stretch ends: before a character of another look, or at
            // the end of the text. So "a<b>b</b>c" reads a[]b[b]c[].
            if (i + 1 == layout.Characters.Length || Look(c) != Look(layout.Characters[i + 1]))
            {
                looks.Append('[').Append(Look(c)).Append(']');
            }
        }
        return looks.ToString();
    }

    private static string Look(in TextCharacter c)
    {
        var color = c.Color;
        // A colour that was set is written in full, even when wholly transparent. Without one,
        // alpha alone is written, and only below 1: alpha #80 gives 80.
        var look = c.HasColor
            ? "#" + Hex(color.R) + Hex(color.G) + Hex(color.B) + Hex(color.A)
            : color.A < 1 ? Hex(color.A) : "";
        if (c.IsBold) look += "b";
        if (c.IsItalic) look += "i";
        if (c.IsUnderlined) look += "u";
        // Raise is in pixels: 0.5em at size 20 shows as ^10.
        if (c.Raise != 0) look += $"^{c.Raise}";
        // The base size is left out. The space parts size from look, as in "#FF0000FF 10", and is
        // trimmed where there is no look.
        return c.Size == 20 ? look : $"{look} {c.Size}".TrimStart();
    }

    private static string Hex(float part) => ((int)MathF.Round(part * 255)).ToString("X2");
}
