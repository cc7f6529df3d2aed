/*
 * Checks how a text is cut into pages for a window of a given height: at line ends, around whole
 * tags, and with open colour tags repeated on the next page. Pages builds a real label for
 * measuring and joins the result with bars, so that a case is a plain string comparison.
 */
namespace Tarnel.Tests.Ui;

public sealed class PagingTests
{
    // The window holds two lines of about seven letters; "|" stands between pages.
    [Theory]
    [InlineData("", "")]
    [InlineData("one\ntwo", "one\ntwo")]
    [InlineData("one\ntwo\nthree", "one\ntwo\n|three")]
    [InlineData("@exp a.b.c: one\n{two:reading}\n@exp d.e.f: three",
        "@exp a.b.c: one\n{two:reading}\n|@exp d.e.f: three")]
    [InlineData("one\ntwo {a longer:x} end", "one\ntwo |{a longer:x} |end")]
    [InlineData("{1\n2\n3\n4:x}five", "{1\n2\n3\n4:x}|five")]
    [InlineData("<b>one</b><br><color=#F00000>two\nsix</color>",
        "<b>one</b><br><color=#F00000>two\n|<color=#F00000>six</color>")]
    public void Pages_hold_whole_lines_and_whole_tags(string text, string expected) =>
        Assert.Equal(expected, Pages(text, height: 100));

    /// <summary>
    /// A window lower than one line could never take anything, so the text stays whole instead of
    /// being cut without end.
    /// </summary>
    [Fact]
    public void Where_no_line_fits_all_is_one_page() => Assert.Equal("one\ntwo", Pages("one\ntwo", height: 10));

    private static string Pages(string text, int height)
    {
        using var stage = new ViewStage();
        var label = stage.Make<TextLabel>($"<TextLabel size='110 {height}' fontSize='30' lineSpacing='10'/>");
        var pages = new List<string>();
        TextWindowPagingHelper.AppendPage(label, null, text, pages);
        // No page and one empty page both give an empty string here.
        return string.Join('|', pages);
    }
}
