/*
 * Checks the pixels of GlyphRasterizer against geometry. Weight adds up an image's coverage, with
 * a full pixel as 1, which gives an area in pixels that can be compared with the area worked out
 * from the outline. The rest checks where an image lies, how outline and blur change its weight,
 * and that a hollow outline and its glyph fit together.
 */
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
        // The shoelace formula: the signed parts of all edges add up to the area, and contours
        // running the other way, such as the hole of a g, are subtracted. The sign of the sum
        // depends on the direction, hence Abs below.
        foreach (var line in path.Segments) area += (line.From.X * line.To.Y - line.To.X * line.From.Y) / 2;

        var image = _rasterizer.Draw(new GlyphLook(font, glyph) { Size = size, Shift = shift });

        Assert.Equal(MathF.Abs(area), Weight(image), MathF.Abs(area) * 0.005f);
        // The image keeps one pixel free beyond the outline: a least X of 1.4 gives a Left of 0.
        Assert.Equal((int)MathF.Floor(path.Min.X) - 1, image.Left);
        Assert.Equal((int)MathF.Floor(path.Min.Y) - 1, image.Bottom);
    }

    [Fact]
    public void An_outline_grows_the_glyph_on_all_sides_and_a_blur_keeps_its_weight()
    {
        var (font, glyph, _) = _fonts.Find('■', bold: false, italic: false);
        var look = new GlyphLook(font, glyph) { Size = 20 };
        var plain = Weight(_rasterizer.Draw(look));
        var side = MathF.Sqrt(plain);

        var outlined = _rasterizer.Draw(look with { Outline = 2 });

        // A square grown by 2 gains a strip of side times 2 on four sides and a quarter circle of
        // radius 2 at each corner, together one circle of area 4π.
        Assert.Equal(plain + 4 * side * 2 + MathF.PI * 4, Weight(outlined), 4f);
        Assert.Equal(plain, Weight(_rasterizer.Draw(look with { Blur = 3 })), 2f);
    }

    [Fact]
    public void A_hollow_outline_and_its_glyph_together_are_opaque()
    {
        var (font, glyph, _) = _fonts.Find('g', bold: true, italic: false);
        var look = new GlyphLook(font, glyph) { Size = 40, Outline = 3 };
        // Copied, so that the later draws with the same rasterizer cannot change the values.
        var whole = _rasterizer.Draw(look).Coverage.ToArray();
        var outline = _rasterizer.Draw(look with { IsHollow = true });
        var (ring, width, left) = (outline.Coverage.ToArray(), outline.Width, outline.Left);
        var top = outline.Bottom + outline.Height;
        var face = _rasterizer.Draw(look with { Outline = 0 });

        Assert.True(ring.Sum(p => p) < whole.Sum(p => p) - 0.6f * 255 * Weight(face));
        for (var y = 0; y < face.Height; y++)
        {
            for (var x = 0; x < face.Width; x++)
            {
                // Rows run from the top down while Bottom counts upwards, so the tops are aligned.
                // With tops at 35 and 31 and lefts at -1 and 2, the face's first pixel is at row
                // 4, column 3 of the ring.
                var i = (top - face.Bottom - face.Height + y) * width + face.Left - left + x;
                var (over, under) = (face.Coverage[y * face.Width + x] / 255f, ring[i] / 255f);
                Assert.Equal(whole[i] / 255f, over + (1 - over) * under, 0.01f);
            }
        }
    }

    private static float Weight(GlyphImage image)
    {
        var sum = 0f;
        foreach (var pixel in image.Coverage) sum += pixel / 255f;
        return sum;
    }
}
