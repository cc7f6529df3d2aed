/*
 * Computes one strip of ten white or grey shapes and hands it to the graphics as a texture. Draw
 * visits each pixel once, turns its index into a shape and a point in that shape's square, and
 * asks Cover for its opacity and Brightness for its shade. Both get the same point, so shading
 * lines up with outlines. The bytes are worked out on first use and shared by later textures.
 */
using Tarnel.Engine.Figures;

namespace Tarnel.Engine.Graphics;

/// <summary>The shapes of particles.</summary>
public enum SpeckShape { Glow, Dot, Star, Ring, Smoke, Shard, Crescent, Leaf, Stone, Heron }

/// <summary>All shapes of particles side by side, with what light and shade they have.</summary>
internal static class SpeckPicture
{
    /// <summary>
    /// Must equal the number of SpeckShape members: a shape's value is its column here and, divided
    /// by this, its left edge in SpeckPainter.
    /// </summary>
    public const int Count = 10;

    private const int Size = 96;

    private static readonly Lazy<byte[]> Pixels = new(Draw);

    public static Texture Create(IGraphics graphics)
    {
        var texture = graphics.CreateTexture(Size * Count, Size);
        texture.Update(Pixels.Value);
        return texture;
    }

    private static byte[] Draw()
    {
        var pixels = new byte[Size * Count * Size * 4];
        for (var i = 0; i < pixels.Length / 4; i++)
        {
            // The centre of the pixel, so that with 96 pixels the points run from -0.99 to 0.99.
            var point = new Vector2(i % Size + 0.5f, i / (Size * Count) + 0.5f) * 2 / Size - Vector2.One;
            // Pixel 100 of the first row falls into column 1, Dot. The factor 1.03 takes the
            // outermost points to 1.02, where a disc of radius 1 has already ended. Rows run
            // downwards, so y is negated to point up.
            var (shape, x, y) = ((SpeckShape)(i / Size % Count), point.X * 1.03f, -point.Y * 1.03f);
            var cover = 255 * Cover(shape, x, y);
            // Multiplied by cover, as colour textures expect: half cover at brightness 0.8 gives
            // 102 with opacity 127.
            pixels.AsSpan(4 * i, 3).Fill((byte)(cover * Brightness(shape, x, y)));
            pixels[4 * i + 3] = (byte)cover;
        }
        return pixels;
    }

    /// <summary>For a point from -1 to 1 each way.</summary>
    private static float Cover(SpeckShape shape, float x, float y)
    {
        var (radius, across, along) = (float.Hypot(x, y), MathF.Abs(x), MathF.Abs(y));
        // Each outline is a measure that is positive within the shape and 0 on its edge; Inside
        // makes it a soft ramp. Products intersect, as in Crescent, a disc without a second one
        // shifted left. Leaf takes the last case.
        return shape switch
        {
            SpeckShape.Glow => MathF.Pow(Inside(1 - radius, 1), 2),
            SpeckShape.Dot => Inside(1 - radius, 0.25f),
            SpeckShape.Star => MathF.Min(1, Inside(1 - MathF.Sqrt(across) - MathF.Sqrt(along), 0.5f)
                + 0.35f * MathF.Pow(Inside(0.8f - radius, 0.8f), 2)),
            SpeckShape.Ring => Inside(1 - radius, 0.04f) * MathF.Pow(Inside(radius - 0.62f, 0.32f), 2),
            SpeckShape.Smoke => Inside(1 - radius - 0.35f * Noise.At(x * 2.5f + 9, y * 2.5f + 9), 0.35f),
            SpeckShape.Shard => Inside(1 - across - along, 0.15f),
            SpeckShape.Crescent => Inside(1 - radius, 0.04f) * Inside(float.Hypot(x + 0.36f, y) - 1.04f, 0.24f),
            SpeckShape.Stone => Inside(MathF.Min(
                MathF.Min(0.82f - x, 0.92f + x), MathF.Min(1.16f - across - along, 0.8f + y - 0.2f * x)), 0.06f),
            SpeckShape.Heron => Inside(DepthInHeron(x, y), 0.05f),
            _ => Inside(0.5f * (1 - y * y) - across, 0.06f),
        };
    }

    /// <summary>
    /// The first test that holds wins.
    /// </summary>
    private static float Brightness(SpeckShape shape, float x, float y) => shape switch
    {
        SpeckShape.Stone => x > 0.16f - 0.2f * y ? 0.58f : y > 0.1f + 0.5f * x ? 1 : 0.8f,
        SpeckShape.Leaf => x > 0.03f ? 0.74f : 1,
        SpeckShape.Heron => x > 0.7f || x < -0.45f || y > 0.62f ? 0.45f : y < -0.02f ? 0.8f : 1,
        SpeckShape.Shard => x > 0.04f ? 0.8f : 1,
        SpeckShape.Smoke => 1 - 0.3f * Inside(float.Hypot(x, y - 0.2f) - 0.15f, 1) - 0.25f * Noise.At(x * 3 + 5, y * 3 + 2),
        _ => 1,
    };

    /// <summary>It flies to the right: legs, body, neck and beak, and a wing that is raised.</summary>
    private static float DepthInHeron(float x, float y)
    {
        // X and Y are where a bone starts, Z and W where it ends; the entry of widths with the
        // same index holds its half-width at both ends.
        Span<Vector4> bones =
        [
            new(-0.3f, 0, -1, -0.1f), new(-0.3f, 0, 0.2f, 0.02f), new(0.2f, 0.02f, 0.42f, 0.2f), new(0.42f, 0.2f, 0.62f, 0.16f),
            new(0.62f, 0.16f, 1, 0.08f), new(0.1f, 0.05f, -0.12f, 0.5f), new(-0.12f, 0.5f, -0.5f, 0.95f),
        ];
        ReadOnlySpan<Vector2> widths =
            [new(0.05f, 0.02f), new(0.12f, 0.15f), new(0.1f, 0.05f), new(0.05f, 0.08f), new(0.05f, 0.01f), new(0.16f, 0.2f), new(0.2f, 0.03f)];
        var depth = -1f;
        for (var i = 0; i < bones.Length; i++)
        {
            var (from, way) = (new Vector2(bones[i].X, bones[i].Y), new Vector2(bones[i].Z - bones[i].X, bones[i].W - bones[i].Y));
            // Clamping keeps the nearest point on the bone, which rounds its ends. A bone needs
            // some length, or this divides by zero.
            var share = Math.Clamp(Vector2.Dot(new Vector2(x, y) - from, way) / way.LengthSquared(), 0, 1);
            var width = float.Lerp(widths[i].X, widths[i].Y, share);
            // The greatest depth joins the bones into one outline without seams.
            depth = MathF.Max(depth, width - Vector2.Distance(new Vector2(x, y), from + way * share));
        }
        return depth;
    }

    /// <summary>
    /// Rises from 0 at the edge to 1 at a depth of softness: 0.125 with softness 0.25 gives 0.5.
    /// Softness must be above 0.
    /// </summary>
    private static float Inside(float by, float softness) => Math.Clamp(by / softness, 0, 1);
}
