/*
 * Blurs across and then down with a small kernel, halving the picture first, again and again,
 * while the radius is too large for it.
 */
namespace Tarnel.Engine.Graphics;

/// <summary>Blurs the picture evenly.</summary>
public sealed class BlurPass : ImagePass
{
    /// <summary>The radius in pixels that five looks between pixels cover smoothly.</summary>
    private const float Reach = 4;

    /// <summary>
    /// The weights add up to 1, so brightness stays: 0.228 + 2 * 0.316 + 2 * 0.07.
    /// </summary>
    private const string OneWay = """
        vec4 shade(vec2 uv)
        {
            vec2 near = values[0].xy * pixel * 1.385, far = values[0].xy * pixel * 3.231;
            return texture(picture, uv) * 0.228
                + (texture(picture, uv + near) + texture(picture, uv - near)) * 0.316
                + (texture(picture, uv + far) + texture(picture, uv - far)) * 0.07;
        }
        """;

    /// <summary>In pixels of a picture that is 1080 high.</summary>
    [Field] public float Radius { get; set; } = 12;

    protected internal override bool HasEffect => Radius > 0;

    protected internal override void Apply(ImagePainter painter, Texture picture, RenderTarget? to) =>
        Blur(painter, picture, to, Radius * picture.Height / 1080);

    /// <summary>A wide blur is a narrow one of a smaller picture.</summary>
    private static void Blur(ImagePainter painter, Texture picture, RenderTarget? to, float radius)
    {
        // At height 1080, radius 12 becomes 6 at 540 and 3 at 270, where the kernel is applied.
        // The height limit ends the halving for a huge radius.
        var isWide = radius > Reach && picture.Height > 8;
        var between = isWide
            ? painter.Rent(picture.Width / 2, picture.Height / 2)
            : painter.Rent(picture.Width, picture.Height);
        if (isWide)
        {
            painter.Draw(ImagePainter.Unchanged, picture, between);
            // Source and target may be the same, because the target is written only by the last
            // step, which reads another texture.
            Blur(painter, between.Texture, between, radius / 2);
            painter.Draw(ImagePainter.Unchanged, between.Texture, to);
        }
        else
        {
            painter.Draw(OneWay, picture, between, [Vector4.UnitX * radius / Reach]);
            painter.Draw(OneWay, between.Texture, to, [Vector4.UnitY * radius / Reach]);
        }
        // Only now, as the last draw still reads it.
        painter.Return(between);
    }
}
