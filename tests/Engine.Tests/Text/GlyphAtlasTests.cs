/*
 * Checks how GlyphAtlas packs glyphs into pages, reports changed areas and starts anew when full,
 * and that text that stays the same costs nothing. Look finds the font and glyph of a character
 * and makes the key that the atlas and the rasterizer share. The atlas tests use small pages to
 * fill them quickly, and compare pixels with those of a GlyphRasterizer of their own.
 */
using System.Numerics;
using Tarnel.Engine.Text;

namespace Tarnel.Engine.Tests.Text;

public class GlyphAtlasTests
{
    /// <summary>
    /// 36 different characters. At size 30 a page of 128 pixels takes roughly four by four of them,
    /// so one round needs more than two pages.
    /// </summary>
    private const string Many = "灯火の旅人物語冒険者魔法剣士勇気希望星空月光風雨雪花鳥森川海山谷道城町村";

    private readonly FontSet _fonts = new(TestText.FontFolder);

    [Fact]
    public void Glyphs_never_share_a_place()
    {
        // The page limit is far out of reach, so the atlas does not start anew and use a place
        // twice.
        var atlas = new GlyphAtlas(pageSize: 128, maxPages: 99);
        var taken = new HashSet<(int Page, int X, int Y)>();
        // The sizes are out of order, so that small glyphs must find room after large ones.
        foreach (var size in new[] { 30, 12, 21 })
        {
            foreach (var character in Many)
            {
                var glyph = atlas.Get(Look(character, size));
                for (var y = 0; y < glyph.Area.Height; y++)
                {
                    for (var x = 0; x < glyph.Area.Width; x++)
                    {
                        // Add returns false for a pixel that an earlier glyph already holds.
                        Assert.True(taken.Add((glyph.Page, glyph.Area.X + x, glyph.Area.Y + y)));
                    }
                }
            }
        }
        Assert.True(atlas.Pages.Count > 2);
        Assert.Equal(atlas.Get(Look('灯', 30)), atlas.Get(Look('灯', 30)));
    }

    [Fact]
    public void Changes_are_reported_once_first_the_whole_page_and_then_what_was_drawn()
    {
        var atlas = new GlyphAtlas();
        atlas.Get(Look('灯', 30));
        Assert.True(atlas.Pages[0].TakeChanges(out var area));
        Assert.Equal(new PixelRect(0, 0, atlas.PageSize, atlas.PageSize), area);
        // Taking the changes clears them, so a second call finds none until another glyph is
        // drawn.
        Assert.False(atlas.Pages[0].TakeChanges(out _));
        var glyph = atlas.Get(Look('火', 30));
        Assert.True(atlas.Pages[0].TakeChanges(out area));
        Assert.Equal(glyph.Area, area);
        atlas.Get(Look('灯', 30));
        Assert.False(atlas.Pages[0].TakeChanges(out _));
    }

    /// <summary>
    /// Version is read right after BeginFrame. The first frame overfills the atlas, so the second
    /// begins with version 1. That frame overfills it too, and starting anew each time would draw
    /// everything again in every frame, so the version then stays.
    /// </summary>
    [Fact]
    public void A_full_atlas_starts_anew_between_frames_but_not_for_ever()
    {
        var atlas = new GlyphAtlas(pageSize: 128, maxPages: 2);
        var versions = new List<int>();
        for (var frame = 0; frame < 6; frame++)
        {
            atlas.BeginFrame();
            versions.Add(atlas.Version);
            // More than two pages hold, every frame.
            foreach (var character in Many) atlas.Get(Look(character, 30));
        }
        Assert.Equal([0, 1, 1, 1, 1, 1], versions);

        // Other sizes come and go: the atlas stays within bounds, and what it gives out is right.
        for (var size = 10; size < 40; size++)
        {
            atlas.BeginFrame();
            foreach (var character in Many) atlas.Get(Look(character, size));
        }
        Assert.True(atlas.Pages.Count < 12);
        var glyph = atlas.Get(Look('灯', 39));
        var image = new GlyphRasterizer().Draw(Look('灯', 39));
        var page = atlas.Pages[glyph.Page];
        // The image's rows are Width apart, those of the page Size apart, so they are compared row
        // by row.
        for (var y = 0; y < image.Height; y++)
        {
            Assert.True(image.Coverage.Slice(y * image.Width, image.Width)
                .SequenceEqual(page.Coverage.AsSpan((glyph.Area.Y + y) * page.Size + glyph.Area.X, image.Width)));
        }
    }

    [Fact]
    public void Unchanged_text_is_neither_set_nor_drawn_again()
    {
        var engine = TestText.NewEngine();
        var layout = new TextLayout(engine);
        var mesh = new TextMesh(engine);
        Assert.True(Step("霧の中の<b>灯火</b>"));
        Assert.False(Step("霧の中の<b>灯火</b>"));
        // The steps before this have done the first-time work. The count is of this thread alone,
        // so tests running beside it do not disturb it.
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++) Step("霧の中の<b>灯火</b>");
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());

        Assert.True(Step("霧の中の<b>灯</b>"));
        // The text is the same, but another language can mean other glyphs, so the mesh must be
        // built again.
        engine.Fonts.Language = "zh";
        Assert.True(Step("霧の中の<b>灯</b>"));

        bool Step(string text)
        {
            layout.Set(text, Format);
            layout.Arrange(new Vector2(300, 40));
            return mesh.Update(layout, TextLook.Plain);
        }
    }

    private static readonly TextFormat Format = new();

    private GlyphLook Look(char character, float size)
    {
        var (font, glyph, _) = _fonts.Find(character, bold: false, italic: false);
        return new GlyphLook(font, glyph) { Size = size };
    }
}
