/*
 * Checks by the count of bytes sent that a sprite atlas uploads a page in full once, and after
 * that only the pictures.
 */
using Tarnel.Engine.Graphics;
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Tests.Ui;

public class SpriteAtlasTests
{
    [Fact]
    public void A_new_page_is_written_whole_before_its_first_picture_and_then_no_more()
    {
        var graphics = new WindowlessGraphics();
        using var world = new World { Graphics = graphics };
        var atlas = new SpriteAtlas(world);
        var first = SentFor(40);
        var next = SentFor(40);
        Assert.Equal(1, graphics.LiveTextures);
        Assert.InRange(next, 40 * 40 * 4, 50 * 50 * 4);
        Assert.True(atlas.TryAdd(new Picture(1, 1, new byte[4]), out var page, out _));
        // Both pictures are of one size and cost the same, so what the first sent beyond the next
        // is the page, at four bytes a pixel.
        Assert.Equal(page.Width * page.Height * 4, first - next);

        long SentFor(int size)
        {
            var before = graphics.BytesSent;
            Assert.True(atlas.TryAdd(new Picture(size, size, new byte[size * size * 4]), out _, out _));
            return graphics.BytesSent - before;
        }
    }
}
