namespace Tarnel;

/// <summary>A blur that costs less the wider it is: the picture is halved until a narrow one does.</summary>
public static class DownsampleGaussianBlur
{
    private const float BaseResolution = 1024, PixelsPerScale = 1.8f;

    private const string OneWay = """
        vec4 shade(vec2 uv)
        {
            vec2 near = values[0].xy * pixel * 1.385, far = values[0].xy * pixel * 3.231;
            return texture(picture, uv) * 0.228 + (texture(picture, uv + near) + texture(picture, uv - near)) * 0.316
                + (texture(picture, uv + far) + texture(picture, uv - far)) * 0.07;
        }
        """;

    /// <summary>The small, blurred picture; its caller gives it back to the painter.</summary>
    public static RenderTarget Blur(ImagePainter painter, Texture picture, float blurScale)
    {
        var scale = blurScale * PixelsPerScale * picture.Height / BaseResolution;
        RenderTarget? last = null;
        var (width, height) = (picture.Width, picture.Height);

        // Whole halvings only: a blur that grows would otherwise ask for a texture of a new size in every frame.
        for (; scale >= 2 && height > 8; scale /= 2)
        {
            (width, height) = (width / 2, height / 2);
            Pass(ImagePainter.Unchanged, default);
        }
        Pass(OneWay, Vector4.UnitX * scale);
        Pass(OneWay, Vector4.UnitY * scale);
        return last!;

        void Pass(string shade, Vector4 values)
        {
            var next = painter.Rent(width, height);
            painter.Draw(shade, last?.Texture ?? picture, next, [values]);
            if (last is not null) painter.Return(last);
            last = next;
        }
    }
}
