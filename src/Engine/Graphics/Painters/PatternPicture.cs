using Tarnel.Engine.Figures;

namespace Tarnel.Engine.Graphics;

/// <summary>
/// The four patterns of solids, one in each channel, around a middle grey. It repeats without a seam.
/// </summary>
internal static class PatternPicture
{
    private const int Size = 256, Cells = 8;

    private static readonly Lazy<byte[]> Pixels = new(Draw);

    public static Texture Create(IGraphics graphics)
    {
        var texture = graphics.CreateTexture(Size, Size, mipmaps: true);
        texture.Wrap = Wrap.Repeat;
        texture.Update(Pixels.Value);
        return texture;
    }

    private static byte[] Draw()
    {
        var pixels = new byte[Size * Size * 4];
        for (var i = 0; i < Size * Size; i++)
        {
            var (x, y) = ((i % Size + 0.5f) * Cells / Size, (Size - i / Size - 0.5f) * Cells / Size);
            var packed = new Color(Cobbles(x, y), Planks(x, y), Tiles(x, y), Blotches(x, y)).Packed;
            BitConverter.TryWriteBytes(pixels.AsSpan(i * 4), packed);
        }
        return pixels;
    }

    private static float Cobbles(float x, float y)
    {
        var (nearest, second, tone) = (9f, 9f, 0f);
        for (var i = 0; i < 9; i++)
        {
            var (column, row) = ((int)x + i % 3 - 1, (int)y + i / 3 - 1);
            var (right, up) =
                (column + 0.15f + 0.7f * Chance(column, row, 1) - x, row + 0.15f + 0.7f * Chance(column, row, 2) - y);
            var distance = MathF.Sqrt(right * right + up * up);
            if (distance < nearest) (second, nearest, tone) = (nearest, distance, Chance(column, row, 3));
            else if (distance < second) second = distance;
        }
        return float.Lerp(0.18f, 0.5f + 0.2f * tone - 0.14f * nearest, Edge(second - nearest - 0.03f, 0.13f));
    }

    private static float Planks(float x, float y)
    {
        var grain = Noise.At(x * 8, y / 2, 4) * 0.06f;
        return float.Lerp(
            0.15f, 0.42f + 0.18f * Chance((int)x, 0, 4) + grain, Edge(0.48f - MathF.Abs(x % 1 - 0.5f), 0.06f));
    }

    private static float Tiles(float x, float y)
    {
        x += (int)y % 2 * 0.5f;
        var joint = MathF.Min(Edge(0.5f - MathF.Abs(x % 1 - 0.5f), 0.07f), Edge(1 - y % 1, 0.2f));
        return float.Lerp(0.2f, 0.5f + 0.2f * Chance((int)x, (int)y, 5) - 0.12f * (y % 1), joint);
    }

    private static float Blotches(float x, float y) =>
        0.52f * Noise.At(x, y, Cells) + 0.3f * Noise.At(x * 2, y * 2, Cells * 2)
            + 0.18f * Noise.At(x * 4, y * 4, Cells * 4);

    private static float Chance(int column, int row, int seed) => Noise.Of(column & Cells - 1, row & Cells - 1, seed);

    private static float Edge(float inside, float softness) => Noise.Smooth(Math.Clamp(inside / softness, 0, 1));
}
