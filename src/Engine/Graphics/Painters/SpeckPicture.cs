using System.Numerics;
using Tarnel.Engine.Figures;

namespace Tarnel.Engine.Graphics;

/// <summary>The shapes of particles.</summary>
public enum SpeckShape { Glow, Dot, Star, Ring, Smoke, Shard, Crescent, Leaf }

/// <summary>All shapes of particles side by side.</summary>
internal static class SpeckPicture
{
    public const int Count = 8;

    private const int Size = 96;

    private static readonly Lazy<byte[]> Pixels = new(Draw);

    public static Texture Create(IGraphics graphics)
    {
        var texture = graphics.CreateTexture(Size * Count, Size, TextureFormat.Coverage);
        texture.Update(Pixels.Value);
        return texture;
    }

    private static byte[] Draw()
    {
        var pixels = new byte[Size * Count * Size];
        for (var i = 0; i < pixels.Length; i++)
        {
            var point = new Vector2(i % Size + 0.5f, i / (Size * Count) + 0.5f) * 2 / Size - Vector2.One;
            pixels[i] = (byte)(255 * Cover((SpeckShape)(i / Size % Count), point.X * 1.03f, -point.Y * 1.03f));
        }
        return pixels;
    }

    /// <summary>For a point from -1 to 1 each way.</summary>
    private static float Cover(SpeckShape shape, float x, float y)
    {
        var (radius, across, along) = (float.Hypot(x, y), MathF.Abs(x), MathF.Abs(y));
        return shape switch
        {
            SpeckShape.Glow => MathF.Pow(Inside(1 - radius, 1), 2),
            SpeckShape.Dot => Inside(1 - radius, 0.25f),
            SpeckShape.Star => Inside(1 - MathF.Sqrt(across) - MathF.Sqrt(along), 0.12f),
            SpeckShape.Ring => Inside(1 - radius, 0.04f) * MathF.Pow(Inside(radius - 0.62f, 0.32f), 2),
            SpeckShape.Smoke => Inside(1 - radius - 0.35f * Noise.At(x * 2.5f + 9, y * 2.5f + 9), 0.35f),
            SpeckShape.Shard => Inside(1 - across - along, 0.15f),
            SpeckShape.Crescent => Inside(1 - radius, 0.04f) * Inside(float.Hypot(x + 0.36f, y) - 1.04f, 0.24f),
            _ => Inside(0.5f * (1 - y * y) - across, 0.06f),
        };
    }

    private static float Inside(float by, float softness) => Math.Clamp(by / softness, 0, 1);
}
