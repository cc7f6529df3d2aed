using Tarnel.Engine.Text;

namespace Tarnel.Engine.Tests.Text;

public class GlyphRasterizerTests
{
    private readonly FontSet _fonts = new(TestText.FontFolder);
    private readonly GlyphRasterizer _rasterizer = new();

    [Theory]
    [InlineData('■', 20, 0)]
    [InlineData('一', 18, 0)]
    [InlineData('g', 18, 0.75f)]
    [InlineData('龍', 96, 0.25f)]
    [InlineData('험', 31.5f, 0.5f)]
    public void Covers_exactly_the_area_of_the_outline(int character, float size, float shift)
    {
        var (font, glyph, _) = _fonts.Find(character, bold: false, italic: false);
        var path = new GlyphPath();
        path.Begin(size, shift, slanted: false);
        font.Draw(glyph, path);
        var area = 0f;
        foreach (var line in path.Segments) area += (line.From.X * line.To.Y - line.To.X * line.From.Y) / 2;

        var image = _rasterizer.Draw(new GlyphLook(font, glyph) { Size = size, Shift = shift });

        Assert.Equal(MathF.Abs(area), Weight(image), MathF.Abs(area) * 0.005f);
        Assert.Equal((int)MathF.Floor(path.Min.X), image.Left);
        Assert.Equal((int)MathF.Floor(path.Min.Y), image.Bottom);
    }

    [Fact]
    public void An_outline_grows_the_glyph_on_all_sides_and_a_blur_keeps_its_weight()
    {
        var (font, glyph, _) = _fonts.Find('■', bold: false, italic: false);
        var look = new GlyphLook(font, glyph) { Size = 20 };
        var plain = Weight(_rasterizer.Draw(look));
        var side = MathF.Sqrt(plain);

        var outlined = _rasterizer.Draw(look with { Outline = 2 });

        Assert.Equal(plain + 4 * side * 2 + MathF.PI * 4, Weight(outlined), 4f);
        Assert.Equal(plain, Weight(_rasterizer.Draw(look with { Blur = 3 })), 2f);
    }

    private static float Weight(GlyphImage image)
    {
        var sum = 0f;
        foreach (var pixel in image.Coverage) sum += pixel / 255f;
        return sum;
    }
}
