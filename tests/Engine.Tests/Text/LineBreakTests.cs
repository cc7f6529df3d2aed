/*
 * Checks where TextLayout breaks lines, in Latin, Japanese, Chinese and Korean text. Expected
 * lines are written as one string with bars between them, as TestText.Lines gives it. Wrap makes a
 * box exactly as wide as a sample text, so the cases do not depend on the widths of the font; the
 * tests of phrases and readings count in full-width characters of 20 instead.
 */
using System.Numerics;
using Tarnel.Engine.Text;

namespace Tarnel.Engine.Tests.Text;

public class LineBreakTests
{
    private static readonly TextFormat Format = new() { Size = 20 };

    /// <summary>
    /// The second string is what the box can just hold. With room for "the quick bro" the whole
    /// word brown moves down, and the space before it is not shown. A minus stays with its number,
    /// a no-break space with its mark. In the last case "is" would still fit, but moves down so
    /// that "on" does not stand alone.
    /// </summary>
    [Theory]
    [InlineData("the quick brown fox", "brown fox", "the quick|brown fox")]
    [InlineData("the quick brown fox", "the quick bro", "the quick|brown fox")]
    [InlineData("one\ntwo\n\nthree", "one two three", "one|two||three")]
    [InlineData("one\n", "one", "one|")]
    [InlineData("unbelievable luck", "unbelie", "unbelie|vable|luck")]
    [InlineData("  indented", "  indented", "  indented")]
    [InlineData("half-open door", "half-o", "half-|open|door")]
    [InlineData("from -5 to +5", "from -", "from|-5 to|+5")]
    [InlineData("Vraiment\u00A0? Oui\u202F!", "Vraiment\u00A0? Oui", "Vraiment\u00A0?|Oui\u202F!")]
    [InlineData("Level 48/80", "Level 48", "Level|48/80")]
    [InlineData("the lamp that nobody lit is on", "the lamp that nobody lit is", "the lamp that nobody lit|is on")] // company
    public void Latin_text_wraps_between_words(string text, string widest, string lines) =>
        Assert.Equal(lines, Wrap(text, widest));

    /// <summary>
    /// The box holds four full-width characters, or three where the sample has three. In the second
    /// case the first four would leave the comma at the start of a line, so 旅 moves down with it.
    /// </summary>
    [Theory]
    [InlineData("灯火の旅人たち", "四文字幅", "灯火の旅|人たち")]
    [InlineData("灯火の旅、人", "四文字幅", "灯火の|旅、人")] // no line starts with a comma,
    [InlineData("灯火の旅」。人", "四文字幅", "灯火の|旅」。人")] // nor with several closing marks,
    [InlineData("これはきっと", "四文字幅", "これは|きっと")] // nor with a small kana,
    [InlineData("これはカード", "四文字幅", "これは|カード")] // nor with a long vowel,
    [InlineData("灯火のあ\u3099ー", "四文字幅", "灯火の|あ\u3099ー")] // nor with a mark of the letter before it;
    [InlineData("这是約翰‧史", "四文字幅", "这是約|翰‧史")]
    [InlineData("𠮷田𠮷野家", "三文字", "𠮷田𠮷|野家")]
    [InlineData("灯火の「旅人」", "四文字幅", "灯火の|「旅人」")] // none ends with an opening bracket;
    [InlineData("灯火を……見た", "四文字幅", "灯火|を……見|た")] // a double mark stays whole.
    [InlineData("剣はLv.48です", "四文字幅", "剣は|Lv.48で|す")]
    [InlineData("마을로 돌아가자", "四文字", "마을로|돌아가|자")]
    public void Japanese_text_wraps_between_characters_that_may_part(string text, string widest, string lines) =>
        Assert.Equal(lines, Wrap(text, widest));

    /// <summary>
    /// Here the engine's language is Japanese, while Wrap uses an English one. In the first case a
    /// box of 16 could take 16 of the 20 characters and leave 4; the text is parted after 11
    /// instead, at the end of a phrase.
    /// </summary>
    [Theory]
    [InlineData("ジェムをクリックすると効果を表示します。", 16, "ジェムをクリックすると|効果を表示します。")] // both lines alike,
    [InlineData("灯ともしのイスメイのためによったよりいと", 14, "灯ともしのイスメイの|ためによったよりいと")] // no name is torn,
    [InlineData("装備の所持枠をあと100個増やしますか？", 12, "装備の所持枠を|あと100個増やしますか？")] // nor a number,
    [InlineData("秋のさいごの灯", 4, "秋の|さいごの|灯")] // nor a word that the table would tear,
    [InlineData("エンバーレーン", 5, "エンバーレ|ーン")] // but where nothing else helps.
    [InlineData("道は暗い。\n灯をともそう。", 20, "道は暗い。|灯をともそう。")]
    [InlineData("AAJV-\u200B5FNU-\u200B3HKS", 5, "AAJV-|5FNU-|3HKS")] // and where it is told to.
    public void A_Japanese_text_wraps_between_phrases(string text, int characters, string lines)
    {
        var layout = new TextLayout(TestText.NewEngine("ja"));
        layout.Set(text, Format);
        var size = new Vector2(characters * Format.Size, 1000);
        layout.Arrange(size);
        Assert.Equal(lines, TestText.Lines(layout));
        // Measure and Arrange must agree on the number of lines, or a box sized by Measure would
        // not hold its text.
        Assert.Equal(layout.Lines.Length, (int)MathF.Round(layout.Measure(size.X).Y / layout.Lines[0].Height));
    }

    [Fact(Timeout = 20_000)]
    public async Task A_box_may_be_hardly_wider_than_a_letter()
    {
        var layout = new TextLayout(TestText.NewEngine("ja"));
        layout.Set("木 火 水", Format);
        var box = new Vector2(1.2f * Format.Size, 1000);
        // Arrange does not return to the test until it is done, so an endless loop in it would
        // keep the timeout from acting. On another thread the test can still fail in time.
        await Task.Run(() => layout.Arrange(box), TestContext.Current.CancellationToken);
        Assert.Equal("木|火|水", TestText.Lines(layout));
    }

    [Fact]
    public void Wrapping_by_characters_or_not_at_all_can_be_chosen()
    {
        Assert.Equal("the qui|ck", Wrap("the quick", "the qui", Format with { Wrap = TextWrap.Characters }));
        // Without wrapping the box's width has no effect, and a line break in the text still
        // counts.
        Assert.Equal("the quick|fox", Wrap("the quick\nfox", "the", Format with { Wrap = TextWrap.None }));
    }

    /// <summary>
    /// Measure includes the margins, 8 across and 10 in height. If it came out even slightly
    /// smaller than what Arrange needs, the text would wrap in its own box.
    /// </summary>
    [Fact]
    public void A_text_fits_the_size_that_it_asks_for()
    {
        foreach (var text in new[] { "A Lantern in the Fog", "霧の中の「灯火」", "안개 속의 등불", "AV To. «Ça»" })
        {
            var layout = new TextLayout(TestText.NewEngine());
            layout.Set(text, Format with { Margins = new Vector4(3, 4, 5, 6) });
            layout.Arrange(layout.Measure());
            Assert.Equal(1, layout.Lines.Length);
        }
    }

    [Fact]
    public void A_reading_stands_over_its_word_and_is_never_torn_from_it()
    {
        // The word is 40 wide, its reading 30 at half size: back by half of both, then on to the word's end.
        const string Reading = "<space=-35px><voffset=1em><size=50%>まほう</size></voffset><space=5px>";
        var text = $"古い魔法{Reading}の本";
        var wide = TestText.Set(text, Format, new Vector2(500, 100));
        // Tags take no index: the word is at 2 and 3, its reading at 4 to 6, and の at 7.
        Assert.Equal(["魔", "ま", "の"], [At(wide, 2), At(wide, 4), At(wide, 7)]);
        // The word ends at 80. Going back 35 leads to 45, the reading takes 30 up to 75, and 5
        // more lead to 80 again, where の follows as if there were no reading.
        Assert.Equal(45, wide.RectOf(4).X, 0.01f);
        Assert.Equal(80, wide.RectOf(7).X, 0.01f);
        Assert.True(wide.RectOf(4).Y > wide.RectOf(2).Y + 15);

        // After 古い a box of 60 has room for 魔, but the word and its reading move down together.
        // There の still fits, as the reading takes up no width of its own; in a box of 50 it does
        // not.
        Assert.Equal("古い|魔法まほうの|本", TestText.Lines(TestText.Set(text, Format, new Vector2(60, 100))));
        Assert.Equal("古い|魔法まほう|の本", TestText.Lines(TestText.Set(text, Format, new Vector2(50, 100))));

        static string At(TextLayout layout, int i) => ((char)layout.Characters[i].Code).ToString();
    }

    /// <summary>
    /// Text is taken as plain on both sides, so that the width and the lines are those of the same
    /// characters. The height of 1000 leaves room for all lines.
    /// </summary>
    private static string Wrap(string text, string widest, TextFormat? format = null)
    {
        format ??= Format;
        var width = TestText.WidthOf(widest, format);
        return TestText.Lines(TestText.Set(text, format, new Vector2(width, 1000), isPlain: true));
    }
}
