namespace Tarnel.Tests.Ui;

public sealed class TextEffectTests : IDisposable
{
    private readonly ViewStage _stage = new();

    public void Dispose() => _stage.Dispose();

    [Theory]
    [InlineData("a<b>bc</b>", "", "a ab abc")]
    [InlineData("abc", "_", "a_ ab_ abc")]
    [InlineData("{ab:xy}c", "", "a abxy abxyc")]
    [InlineData("a<c", "", "a a< a<c")]
    public void A_typewriter_counts_characters_but_not_tags_or_readings(string text, string end, string steps)
    {
        var part = Make($"""<with.RubyStyle/><with.NormalTypewriterText waitTimeByFrame="0.01" endWord="{end}"/>""");
        var (typewriter, label) = (part.Get<NormalTypewriterText>()!, part.Label!);
        var (seen, ends) = (new List<string>(), 0);
        typewriter.onComplete = () => ends++;
        part.Set(text);

        typewriter.Play();
        for (var frame = 0; frame < 10; frame++)
        {
            _stage.Step();
            seen.Add(string.Concat(label.PlainText.Take(label.MaxVisibleCharacters)));
        }

        Assert.Equal((steps, 1), (string.Join(' ', seen.Distinct()).Trim(), ends));
    }

    [Fact]
    public void Letters_come_one_after_the_other_and_a_new_text_comes_as_far()
    {
        var part = Make("""<with.LetterEntrance fromScale="3" from="0 50"/>""");
        var (letters, label) = (part.Get<LetterEntrance>()!, part.Label!);
        part.Set("Victory");
        Assert.Equal([1, 1, 1, 1, 1, 1, 1], Shown(share: 1));
        Assert.Equal([1, 1, 1, 0.75f, 0.25f, 0, 0], Shown(share: 0.45f));
        part.Set("Defeat?");
        Assert.Equal([1, 1, 1, 0.75f, 0.25f, 0, 0], Shown(share: 0.45f));
        Shown(share: 1);
        Assert.All(Enumerable.Range(0, 7), i => Assert.Equal(new CharacterMotion(), label.GetMotion(i)));

        IEnumerable<float> Shown(float share)
        {
            letters.letters = share;
            _stage.Step();
            return Enumerable.Range(0, 7).Select(i => MathF.Round(label.GetMotion(i).Alpha, 2));
        }
    }

    [Theory]
    [InlineData("夕暮", "ゆうぐ", 0)]
    [InlineData("村", "ひとざと", 0)]
    [InlineData("Lamp", "ab", 20)]
    public void A_reading_is_centred_and_moves_nothing_after_it(string word, string reading, float spacing)
    {
        var part = Make("<with.RubyStyle/>");
        var label = part.Label!;
        label.CharacterSpacing = spacing;
        part.Set($"の{word}の");
        var without = label.Layout.Characters[^1].X;

        part.Set($"の{{{word}:{reading}}}の");

        var characters = label.Layout.Characters.ToArray();
        var (first, last) = (characters[1 + word.Length], characters[^2]);
        Assert.Equal(without, characters[^1].X, 0.5);
        Assert.Equal((characters[1].X + without) / 2, (first.X + last.X + last.Advance) / 2, 2.0);
    }

    [Fact]
    public void A_clamped_text_fits_and_comes_back_when_there_is_room()
    {
        var part = Make("<with.ClampText/>");
        var text = "<b>" + new string('m', 60);
        part.Set(text);
        Assert.EndsWith("m…", part.Text);
        Assert.InRange(part.Label!.PreferredWidth, 550, 600);

        part.Object.Rect.Size *= 10;
        _stage.Step();
        Assert.Equal(text, part.Text);
    }

    [Theory]
    [InlineData(100, new[] { 0.3201f, 0.2145f, 0.0964f, 0.0290f })]
    [InlineData(0, new[] { 1f, 0, 0, 0 })]
    public void The_weights_of_a_blur_keep_its_brightness(float blur, float[] weights) =>
        Assert.Equal(weights, GaussianWeights.Of(blur, 4).Select(weight => MathF.Round(weight, 4)));

    [Fact]
    public void Without_a_label_a_reading_is_centred_by_the_number_of_its_characters() => Assert.Equal(
        "<nobr>灯<space=-1.25em><voffset=1em><size=50%><cspace=0px>あかり</cspace></size></voffset></nobr><space=-0.25em>",
        RubyStyle.GetRubyStyle("{灯:あかり}"));

    private XIUIText Make(string effects) => _stage.Make<XIUIText>(
        $"""<TextLabel size="600 200" fontSize="30"><with.XIUIText/>{effects}</TextLabel>""");
}
