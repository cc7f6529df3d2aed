/*
 * Checks where TextLayout puts text in its box, how it shrinks or cuts what does not fit, and
 * which font FontSet picks for a character. Layout tests go through TestText and count on
 * full-width characters being as wide as the size, so four of them take 80 at size 20. Font tests
 * ask a FontSet directly, by language and character, and compare font names, or look for signs
 * that no font has.
 */
using System.Numerics;
using Tarnel.Engine.Text;

namespace Tarnel.Engine.Tests.Text;

public class TextLayoutTests
{
    /// <summary>
    /// The height of one line at the size of 20 that Format gives, before any extra spacing.
    /// </summary>
    private const float LineHeight = 20 * (FontSet.Ascent + FontSet.Descent);
    private static readonly TextFormat Format = new() { Size = 20 };

    /// <summary>
    /// Margins are left, bottom, right and top, and Y grows upwards. In the middle case the text
    /// starts at 5 + (300 - 12 - 80) / 2 = 109. The space at the end of the text does not count as
    /// width, or the centred and the right-aligned text would stand further left.
    /// </summary>
    [Theory]
    [InlineData(HorizontalAlign.Left, VerticalAlign.Top, 5, 200 - 8 - LineHeight)]
    [InlineData(HorizontalAlign.Center, VerticalAlign.Middle,
        5 + (300 - 12 - 80) / 2f, 6 + (200 - 14 - LineHeight) / 2)]
    [InlineData(HorizontalAlign.Right, VerticalAlign.Bottom, 300 - 7 - 80, 6)]
    public void Text_stands_where_its_alignment_and_margins_say(
        HorizontalAlign x, VerticalAlign y, float left, float bottom)
    {
        var format = Format with { Horizontal = x, Vertical = y, Margins = new Vector4(5, 6, 7, 8) };
        var first = TestText.Set("灯火の旅 ", format, new Vector2(300, 200)).RectOf(0);
        Assert.Equal(left, first.X, 0.01f);
        Assert.Equal(bottom, first.Y, 0.01f);
    }

    [Fact]
    public void Spacings_add_hundredths_of_the_size()
    {
        // 50 hundredths of 20 are 10, so two characters take 20 + 10 + 20 = 50 and a third would
        // need 80 of the 60. The line spacing adds 20, after a wrapped line and after a line break
        // alike.
        var format = Format with { CharacterSpacing = 50, LineSpacing = 100 };
        var layout = TestText.Set("灯火の旅\n人", format, new Vector2(60, 500));
        Assert.Equal("灯火|の旅|人", TestText.Lines(layout));
        Assert.Equal(50, layout.Lines[0].Width, 0.01f); // none after the last of a line
        Assert.Equal(LineHeight + 20, layout.Lines[0].Baseline - layout.Lines[1].Baseline, 0.01f);
        Assert.Equal(LineHeight + 20, layout.Lines[1].Baseline - layout.Lines[2].Baseline, 0.01f);
    }

    /// <summary>
    /// The third number is the expected size. For 4 characters in 63 it is 15, the whole number
    /// below 15.75. 0 stands for a size that depends on the font's widths: there the test asks for
    /// one line that has shrunk.
    /// </summary>
    [Theory]
    [InlineData("灯火の旅", 100, 50, 20)] // fits as it is
    [InlineData("灯火の旅", 63, 20, 15)] // 4 characters in 63
    [InlineData("灯火の旅人の物語", 48, 30, 12)] // 2 lines of 4
    [InlineData("Unbelievable", 80, 200, 0)] // a word is not torn while it can shrink
    [InlineData("灯火の旅人の物語", 10, 10, 8)] // never below the smallest
    public void A_text_shrinks_to_the_largest_size_that_fits(string text, float width, float height, float size)
    {
        var layout = TestText.Set(text, Format with { MinSize = 8 }, new Vector2(width, height));
        if (size > 0) Assert.Equal(size, layout.Scale * 20, 0.01f);
        else Assert.Equal((1, true), (layout.Lines.Length, layout.Scale < 1));
        // At the smallest size the text may stand out of its box, so its width is not checked
        // there.
        if (size != 8) Assert.True(layout.Lines[0].Width <= width + 0.01f);
    }

    /// <summary>
    /// The box of 90 by 30 holds four full-width characters and one line. The ellipsis needs room
    /// too, so it takes the place of the fourth character. In "go\nhome" the first line has room to
    /// spare, but it still gets an ellipsis because the second line is cut.
    /// </summary>
    [Theory]
    [InlineData("灯火の旅人の物語", TextOverflow.Overflow, TextWrap.Words, "灯火の旅|人の物語")]
    [InlineData("灯火の旅人の物語", TextOverflow.Truncate, TextWrap.Words, "灯火の旅")]
    [InlineData("灯火の旅人の物語", TextOverflow.Ellipsis, TextWrap.Words, "灯火の…")]
    [InlineData("灯火の旅人の物語", TextOverflow.Truncate, TextWrap.None, "灯火の旅")]
    [InlineData("灯火の旅人の物語", TextOverflow.Ellipsis, TextWrap.None, "灯火の…")]
    [InlineData("灯火の旅", TextOverflow.Ellipsis, TextWrap.None, "灯火の旅")]
    [InlineData("go home to mother", TextOverflow.Ellipsis, TextWrap.Words, "go hom…")]
    [InlineData("go\nhome", TextOverflow.Ellipsis, TextWrap.Words, "go…")]
    public void What_does_not_fit_is_cut_as_asked(string text, TextOverflow overflow, TextWrap wrap, string lines)
    {
        var layout = TestText.Set(text, Format with { Overflow = overflow, Wrap = wrap }, new Vector2(90, 30));
        Assert.Equal(lines, TestText.Lines(layout));
        // VisibleEnd is an index into the text, so neither bars nor the ellipsis count: "go hom…"
        // gives 6.
        Assert.Equal(lines.Replace("|", "").TrimEnd('…').Length, layout.VisibleEnd);
        if (overflow != TextOverflow.Overflow) Assert.True(layout.Lines[0].Width <= 90);
    }

    [Fact]
    public void Characters_have_the_forms_of_the_language()
    {
        var fonts = new FontSet(TestText.FontFolder, "ja");
        var languages = new List<string>();
        foreach (var (language, character) in new[] { ("ja", '直'), ("zh", '直'), ("ko", '한'), ("en", '直'), ("zh", '你'),
            ("ja", 'A'), ("ja", '…'), ("en", '…'), ("en", '\uE000') })
        {
            fonts.Language = language;
            languages.Add(fonts.Find(character, bold: true, italic: false).Font.Name);
        }
        Assert.Equal(
            ["ja-bold", "zh-bold", "ko-bold", "ja-bold", "zh-bold", "serif-bold", "ja-bold", "serif-bold", "ja-bold"],
            languages);
    }

    /// <summary>
    /// One letter that the serif font lacks, such as the ř in Jiří, moves its whole word to the
    /// other font, and the next word goes back. The faces are listed in order, and a face is added
    /// where it changes.
    /// </summary>
    [Theory]
    [InlineData("Émile Jiří 77 Łukasz", "serif alphabets serif")]
    [InlineData("Ayşe's Việt, Олена! Ωμέγα", "alphabets serif alphabets serif alphabets serif alphabets")]
    [InlineData("灯火のJiří…", "ja alphabets serif")]
    public void A_word_is_drawn_in_one_face(string text, string faces)
    {
        var layout = new TextLayout(TestText.NewEngine("ja"));
        layout.Set(text, Format);
        layout.Measure();
        var found = new List<string>();
        foreach (var character in layout.Characters)
        {
            if (character.Font!.Name != found.LastOrDefault()) found.Add(character.Font.Name);
        }
        Assert.Equal(faces, string.Join(' ', found));
    }

    [Theory]
    [InlineData("Jiří", "Jir\u030Ci\u0301")]
    [InlineData("Việt", "Vie\u0302\u0323t")]
    [InlineData("Việt", "Vie\u0323\u0302t")]
    [InlineData("Ωμέγα", "Ωμε\u0301γα")]
    [InlineData("Їжак", "І\u0308жак")]
    public void An_accent_of_its_own_looks_like_the_letter_that_has_it(string composed, string written)
    {
        var (one, other) = (Glyphs(composed), Glyphs(written));
        Assert.Equal(one.Glyphs, other.Glyphs);
        Assert.Equal(one.Width, other.Width, 0.5f);

        static (List<string> Glyphs, float Width) Glyphs(string text)
        {
            var layout = TestText.Set(text, Format, new Vector2(300, 50));
            var glyphs = new List<string>();
            foreach (var character in layout.Characters)
            {
                // Characters without a font of their own are passed over. An accent drawn as part
                // of its letter is one of these, so the six characters of a written Jiří give the
                // same four glyphs as the composed one.
                if (character.Font is { } font) glyphs.Add($"{font} {character.Glyph}");
            }
            return (glyphs, layout.Lines[0].Width);
        }
    }

    /// <summary>
    /// Unshown returns null when nothing is missing. Otherwise it gives the text with one box for
    /// each sign a reader would see: a joined emoji, a flag or a keycap counts once, however many
    /// characters it has.
    /// </summary>
    [Theory]
    [InlineData("Jiří ♥\uFE0F co\u00ADop e\u0301 한 □", null)]
    [InlineData("Mia 👩\u200D🌾!", "Mia □!")]
    [InlineData("🇯🇵1\uFE0F\u20E3مر", "□□□□")]
    public void What_no_font_has_is_named_sign_by_sign(string text, string? shown) =>
        Assert.Equal(shown, new FontSet(TestText.FontFolder).Unshown(text));

    /// <summary>
    /// The order in which fonts are tried depends on the language, so the same text is tried under
    /// each.
    /// </summary>
    [Theory]
    [InlineData("en"), InlineData("ja"), InlineData("zh"), InlineData("ko"), InlineData("de"), InlineData("fr")]
    public void Names_and_greetings_from_everywhere_are_shown(string language)
    {
        const string Written = "王珺 张祎 陳瑋 李堃 鄺姵嬡 𠮷田 𠮟る 塡 ゆき〜 あ\u3099っ はる❤\uFE0F ✿♬⚔ 約翰‧史 佢哋喺度𠝹 ₩ 李玹";
        var fonts = new FontSet(TestText.FontFolder, language);
        Assert.Null(fonts.Unshown(Written));
        // The variation selector has no picture of its own and is left out. Runes are used because
        // characters such as 𠮷 take two chars.
        foreach (var sign in Written.EnumerateRunes().Select(rune => rune.Value).Where(sign => sign != 0xFE0F))
        {
            var (font, glyph, _) = fonts.Find(sign, bold: true, italic: false);
            // The glyph must be the font's own for this sign, not one put in for a missing sign.
            Assert.Equal(font.GlyphOf(sign), glyph);
        }
    }

    [Fact]
    public void The_fonts_cover_every_language()
    {
        const string Latin = "ÀÂÆÇÉÈÊËÎÏÔŒÙÛÜŸàâæçéèêëîïôœùûüÿ«»ÄÖäößÁÍÑÓÚáíñóú¿¡ªº€„“”‚‘’–—…·•×°";
        const string Cjk = "あがパゞー々〇「」、。①Ⅳ㎏髙﨑凜纏熙漢语们这臺灣가힣ㄱㅎ★♪→□♥";
        const string Names = "ğĞışŞİąćęłźżčďěňřťůőűăâșțđģķļņūėįųảạăắằẳẵặấầẩẫậẻẽẹếềểễệỉĩịỏõọốồổỗộơớờởỡợủũụưứừửữựỳỷỹỵ"
            + "АЯаяёіїєґўђјљњћџқңғүұһөәΆΈΉΊΌΎΏάέήίόύώϊϋΐΰς";
        var fonts = new FontSet(TestText.FontFolder);
        // What Find gives for a private-use character serves as the mark of a missing one, and the
        // signs in Cjk must differ from it.
        var missing = fonts.Find('\uE000', false, false);
        foreach (var c in Names)
            Assert.Contains(fonts.Find(c, true, false).Font.Name, (string[])["serif-bold", "alphabets-bold"]);
        foreach (var c in Latin) Assert.Equal("serif", fonts.Find(c, false, false).Font.Name);
        foreach (var c in Cjk.Replace("□", "")) Assert.NotEqual(missing, fonts.Find(c, false, false));
        // The range of all 11,172 composed Hangul syllables in Unicode.
        for (var c = 0xAC00; c <= 0xD7A3; c++) Assert.Equal("ko", fonts.Find(c, false, false).Font.Name);
    }
}
