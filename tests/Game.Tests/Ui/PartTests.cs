/*
 * Checks the small parts that views are built from: texts, frames, gauges, counters, images and
 * the helpers that format and convert values. Tests of components build them on the stage, set a
 * value and step a number of frames before reading the result, since counting and loading take
 * time. Tests of helpers call static methods directly. Speak switches the language through the
 * game's own service and waits for it, so texts can be compared right after.
 */
using System.Text.RegularExpressions;
using Tarnel.Master;

namespace Tarnel.Tests.Ui;

public sealed partial class PartTests : IDisposable
{
    private readonly ViewStage _stage = new();

    public void Dispose() => _stage.Dispose();

    /// <summary>
    /// A single value falls back to itself when the format cannot be filled, as "{1}" with "3"
    /// gives "3". A list of numbers has no such single value, so it gives an empty text instead.
    /// Numbers that the format does not use are no error: "Lv.{0}" with 3 and 10 is "Lv.3".
    /// </summary>
    [Theory]
    [InlineData("Lv.{0}", "Lv.3", "Lv.3")]
    [InlineData("{0}/{1}", "3", "3/10")]
    [InlineData("{1}", "3", "10")]
    [InlineData("{0}/{2}", "3", "")]
    [InlineData("{0", "3", "")]
    public void No_format_makes_a_text_fail(string format, string ofValue, string ofNumbers)
    {
        Assert.Equal(ofValue, TextFormatUtil.FormatIgnoreErrorFormat(format, "3"));
        Assert.Equal(ofNumbers, TextFormatUtil.FormatNumList(format, [3, 10]));
    }

    [Fact]
    public void Texts_follow_the_language_and_keep_their_values()
    {
        Speak(TPLanguage.English);
        var root = _stage.Make<CanvasGroup>("""
            <CanvasGroup>
              <TextLabel XIUIText.formatText="Other.LeftTime" active="false"/>
              <TextLabel Localize.term="General.Close"/>
              <TextLabel Localize.term="General.Close"/>
            </CanvasGroup>
            """).Object;
        var labels = root.GetBelow<TextLabel>().ToArray();
        // The number is set while this label is hidden, and it has to be formatted again with -12
        // after the switch. The third label had a term too, but text written by code must outlast
        // the switch.
        labels[0].Get<XIUIText>()!.Num = -12;
        labels[2].Text = "written by code";
        Assert.Equal("Close", labels[1].Text);

        Speak(TPLanguage.Japanese);

        // The expected texts are looked up after the switch, so they are in the new language. The
        // last assertion makes sure that the language really changed.
        string[] expected = [LocalizeTranslator.Translate("Other.LeftTime", -12),
            LocalizeTranslator.Translate("General.Close"), "written by code"];
        Assert.Equal(expected, labels.Select(label => label.Text));
        Assert.NotEqual("Close", labels[1].Text);
    }

    [Fact]
    public void Every_message_that_a_document_names_exists()
    {
        Speak(TPLanguage.English);

        // Translate gives back the label itself when there is no message for it, and that is how
        // an unknown one is found. The file name is put before the label so that a failure shows
        // where to look.
        var unknown =
            from file in Directory.EnumerateFiles(
                ContentFolder.OfProgram().Paths[0], "*.xml", SearchOption.AllDirectories)
            from Match named in MessageLabel().Matches(File.ReadAllText(file))
            let label = named.Groups[1].Value
            where LocalizeTranslator.Translate(label) == label
            select $"{Path.GetFileName(file)}: {label}";

        Assert.Empty(unknown);
    }

    [Fact]
    public void A_frame_is_chosen_by_number_or_name_and_none_where_there_is_no_such()
    {
        var frame = _stage.Make<XIUIFrame>(
            "<XIUIFrame num='1'><Object name='a'/><Object name='b'/><Object name='a'/></XIUIFrame>");
        (string, int, string) Shown() =>
            (string.Concat(frame.Object.Children.Select(c => c.ActiveSelf ? '#' : '-')), frame.Num, frame.Label);

        // Numbers count from 0, so 1 shows the second child, "b". A number out of range is kept
        // but shows nothing and has an empty label.
        Assert.Equal(("-#-", 1, "b"), Shown());
        frame.Num = 5;
        Assert.Equal(("---", 5, ""), Shown());
        frame.Label = "a";
        // Children that share a name are shown together, and Num is then the last of them, 2. An
        // unknown name gives -1.
        Assert.Equal(("#-#", 2, "a"), Shown());
        frame.Label = "c";
        Assert.Equal(("---", -1, ""), Shown());
    }

    /// <summary>
    /// The bounds are running totals. Going from 50 to 250 passes 100, one level, and fills (250 -
    /// 100) / (300 - 100) = 0.75 of the next. Landing exactly on 100 already counts as the new
    /// level, at 0. Past the last bound the gauge stays full in the last level, and a bound of 0
    /// also counts as full.
    /// </summary>
    [Theory]
    [InlineData(50, 250, new float[] { 100, 300, 600 }, 1, 0.75f)]
    [InlineData(50, 100, new float[] { 100, 300 }, 1, 0)]
    [InlineData(0, 5000, new float[] { 100, 101, 102 }, 2, 1)]
    [InlineData(0, 50, new float[] { 0 }, 0, 1)]
    [InlineData(10, 10, new float[] { 100 }, 0, 0.1f)]
    public void A_gauge_counts_through_its_levels_to_an_end(
        float from, float to, float[] bounds, int levelsGained, float fill)
    {
        var gauge = _stage.Make<XIUIGage>("<XIUIGage from='parts/Gauge'/>");
        gauge.Set(new CountupGageDataComponent.Entity { from = from, to = to, maxList = bounds });
        var counter = (CountupGageDataComponent)gauge.animationPlayer!;
        var (gained, ends) = (0, 0);
        (counter.onChangeRange, counter.onComplete) = (() => gained++, () => ends++);

        counter.Play();
        _stage.Step(60);

        // The end must be told exactly once, also where from and to are equal and nothing moves.
        Assert.Equal((levelsGained, 1, fill), (gained, ends, gauge.image!.Fill));
    }

    [Fact]
    public void A_kicker_starts_its_counters_in_turn()
    {
        // Ends with a bare "animTag=" so that each label below can add its own tag. With autoRun
        // off, setting a number does not start the counting; that is left to the kicker.
        const string Counter = "XIUIText.formatText='+{0}' CounterNumText.autoRun='false' CounterNumText.animTag=";
        var kicker = _stage.Make<XIUIAnimationKicker>($"""
            <XIUIAnimationKicker animTag="a" delayTime="1">
              <TextLabel {Counter}"a"/><TextLabel {Counter}"a"/><TextLabel {Counter}"b"/>
            </XIUIAnimationKicker>
            """);
        var texts = kicker.Object.GetBelow<XIUIText>().ToArray();
        foreach (var text in texts) text.Set(123_456_789);

        kicker.Set(true);
        // After 45 steps the first counter is done and the second still waits for its delay. After
        // 60 more the second is done too. The third has another tag, so the kicker never starts
        // it.
        _stage.Step(45);
        Assert.Equal(["+123,456,789", "", ""], texts.Select(text => text.Label!.Text));
        _stage.Step(60);
        Assert.Equal(["+123,456,789", "+123,456,789", ""], texts.Select(text => text.Label!.Text));
    }

    [Fact]
    public void An_image_loads_once_it_is_shown_shows_only_the_last_id_and_lets_go()
    {
        var part = _stage.Make<XIUILoadAssetImage>("<Image active='false' XIUILoadAssetImage.loadFormat='Icon/{0}'/>");
        var shown = new List<string>();
        part.onComplete = () => shown.Add(part.image!.Sprite!.Name);

        // The id is given while the image is hidden, and it must be remembered and loaded once the
        // image is shown.
        part.Set("gem");
        _stage.Step(5);
        part.Object.ActiveSelf = true;
        _stage.Step(5);
        // Two ids in the same frame: the second replaces the first before it is shown, so "gold"
        // must not appear among the completed ones.
        part.Set("gold");
        part.Set("star");
        _stage.Step(5);
        // Destroying the object has to release its pictures, or the store would still list
        // addresses under "Icon/".
        part.Object.DestroyNow();

        Assert.Equal(["gem", "star"], shown);
        Assert.DoesNotContain(_stage.Game.Get<AssetStore>().Loaded, address => address.StartsWith("Icon/"));
    }

    [Fact]
    public void A_raw_image_shows_its_part_of_a_sheet_and_a_part_beyond_the_end_is_the_placeholder()
    {
        var part = _stage.Make<XIUILoadAssetImage>("<RawImage XIUILoadAssetImage.isMultipleSprite='true'/>");
        part.Set("Icon/gem");
        _stage.Step(5);
        // The sprite is loaded here by its full address for comparison. A raw image has no sprite
        // of its own, so its texture and the area within it must match the sprite's.
        var gem = _stage.Game.Await(_stage.World.Sprites.LoadAsync("pictures/Icon/gem.png"));
        Assert.Equal((gem.Texture, gem.Uv), (part.rawImage!.Texture, part.rawImage.Area));

        // The picture has no second part, so index 1 must fall back to the placeholder texture.
        part.indexSprite = 1;
        part.Set("Icon/gem");
        _stage.Step(5);
        Assert.Same(_stage.World.Sprites.Missing.Texture, part.rawImage.Texture);
    }

    [Fact]
    public void Values_of_the_tables_become_those_of_views()
    {
        Assert.Equal(UIQuestConstant.ClearRank.S, UIConstantConverter.ConvertToClearRank(QuestTimeRank.RankS));
        Assert.Equal(
            UIQuestConstant.QuestEpisodeType.TRAINING, UIConstantConverter.ConvertToQuestEpisodeType(
                QuestEpisodeType.EquipmentDungeon));
        Assert.Equal(
            UIConstant.StatusType.LUCK, UIConstantConverter.ConvertToStatusType(UIConstant.SortKey.SORT_BY_LUCK));
        Assert.Equal(
            UIConstant.TitleTrophyType.GOLD, UIConstantConverter.ConvertToTitleTrophyType(TitleTrophyType.Gold));
        // A number outside the converted values must throw and name the parameter, not turn into
        // some neighbouring difficulty.
        Assert.Throws<ArgumentOutOfRangeException>(
            "difficulty", () => UIConstantConverter.ConvertToDifficulty((QuestChapterDifficulty)4));
    }

    [Fact]
    public void Names_bytes_and_lists_are_converted()
    {
        Assert.Equal("player_name", TextUtility.CamelCaseToUnderscoreSeparated("PlayerName"));
        // An underscore before a digit stays, since a digit has no capital form to mark the start
        // of a word.
        Assert.Equal("PlayerName_2", TextUtility.UnderscoreSeparatedToCamelCase("player_name_2"));
        // Two digits make one byte, so "000AF" gives 0 and 10, and the single F left over is
        // dropped.
        Assert.Equal([0, 10], TextUtility.FromHexString("000AF"));
        // Placeholders are looked up by name, so "{0}" here is the entry with the key "0" and not
        // a position.
        Assert.Equal(
            "A has 3", TextUtility.FormatFromDictionary(
                "{name} has {0}", new Dictionary<string, string> { ["name"] = "A", ["0"] = "3" }));
        Assert.Equal([1, 2, 3], TextUtility.CommaSeparatedToIntArray("1, 2 ,3")!);
    }

    [Fact]
    public void A_counter_shows_a_new_pair_of_numbers_also_where_there_is_nothing_to_count()
    {
        var text = _stage.Make<XIUIText>("<TextLabel><with.XIUIText/><with.CounterNumText/></TextLabel>");
        text.Set([0, 100]);
        _stage.Step(40);

        // No step follows: with equal numbers there is nothing to count, so the text must show 5
        // at once and not keep the 100 of the last run.
        text.Set([5, 5]);

        Assert.Equal("5", text.Label!.Text);
    }

    [Fact]
    public void A_kicker_that_was_hidden_half_way_starts_the_rest_when_it_is_shown()
    {
        const string counter = """
            <TextLabel><with.XIUIText/><with.CounterNumText autoRun="false" animTag="a"/></TextLabel>
            """;
        var kicker = _stage.Make<XIUIAnimationKicker>(
            $"""<XIUIAnimationKicker animTag="a" delayTime="1">{counter}{counter}</XIUIAnimationKicker>""");
        var texts = kicker.Object.GetBelow<XIUIText>().ToList();
        texts.ForEach(text => text.Set(7));
        kicker.AllPlay();
        // Ten steps are too few for the second counter to start. Hiding the kicker now interrupts
        // its wait, and showing it again must carry on with what is left.
        _stage.Step(10);

        kicker.SetActive(false);
        _stage.Step();
        kicker.SetActive(true);
        _stage.Step(60);

        Assert.Equal(["7", "7"], texts.Select(text => text.Label!.Text));
    }

    [Fact]
    public void A_document_that_is_missing_ends_the_wait_for_it_each_time_that_it_is_asked_for()
    {
        var part = _stage.Make<XIUILoadAssetImage>("""<XIUILoadAssetImage progressTemplate="parts/Star"/>""");
        var ends = 0;
        part.onComplete = () => ends++;
        // Asking twice shows that a failed load is reported anew each time, so that nobody waits
        // in vain. The progress part shown meanwhile must be gone as well, hence no children.
        for (var i = 0; i < 2; i++)
        {
            part.Set("nowhere/Card");
            _stage.Step(5);
        }

        Assert.Equal((2, 0), (ends, part.Object.Children.Count));
    }

    private void Speak(TPLanguage.Language language) =>
        _stage.Game.Await(_stage.Game.Get<LanguageSwitch>().SwitchAsync(language));

    /// <summary>
    /// Finds labels with a capital first letter and at least one dot, such as "General.Close", so
    /// plain formats like "+{0}" are passed over. The closing quote stands in brackets because a
    /// raw string cannot have a quote right before its own closing quotes.
    /// </summary>
    [GeneratedRegex("""(?:Localize\.term|formatText)="([A-Z]\w+\.[\w.]+)["]""")]
    private static partial Regex MessageLabel();
}
