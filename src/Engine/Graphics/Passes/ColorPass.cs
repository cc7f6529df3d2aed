namespace Tarnel.Engine.Graphics;

/// <summary>
/// Changes the colours of the picture, in the order of its fields. As it is made, it changes nothing.
/// </summary>
public sealed class ColorPass : ImagePass
{
    private const string Shade = """
        vec4 shade(vec2 uv)
        {
            vec4 seen = texture(picture, uv);
            vec3 color = (seen.rgb / max(seen.a, 0.001) - 0.5) * values[0].x + 0.5 + values[0].y;
            vec3 axis = vec3(0.57735);
            color = color * values[0].z + cross(axis, color) * values[0].w
                + axis * dot(axis, color) * (1.0 - values[0].z);
            float brightness = dot(color, vec3(0.3, 0.59, 0.11));
            color = mix(vec3(brightness), color, values[1].x);
            color = mix(color, brightness * vec3(1.18, 0.96, 0.7) + vec3(0.05, 0.03, 0.0), values[1].y);
            color = mix(color, 1.0 - color, values[1].z) * values[2].rgb;
            return vec4(clamp(mix(color, values[3].rgb, values[3].a), 0.0, 1.0), 1.0) * seen.a;
        }
        """;

    [Field] public float Contrast { get; set; } = 1;

    /// <summary>Added to red, green and blue.</summary>
    [Field] public float Brightness { get; set; }

    /// <summary>Degrees around the circle of colours.</summary>
    [Field] public float Hue { get; set; }

    /// <summary>0 leaves only greys.</summary>
    [Field] public float Saturation { get; set; } = 1;

    /// <summary>From 0 to 1.</summary>
    [Field] public float Sepia { get; set; }
    [Field] public float Negative { get; set; }

    /// <summary>What the colours are multiplied by.</summary>
    [Field] public Color Tint { get; set; } = Color.White;

    /// <summary>Laid over all, as strongly as it is opaque.</summary>
    [Field] public Color Color { get; set; } = Color.Clear;

    protected internal override bool HasEffect =>
        (Contrast, Brightness, Hue, Saturation, Sepia, Negative, Color.A) != (1, 0, 0, 1, 0, 0, 0)
            || Tint != Color.White;

    protected internal override void Apply(ImagePainter painter, Texture picture, RenderTarget? to)
    {
        var (sine, cosine) = MathF.SinCos(float.DegreesToRadians(Hue));
        painter.Draw(Shade, picture, to,
        [
            new(Contrast, Brightness, cosine, sine), new(Saturation, Sepia, Negative, 0),
            Tint.AsVector(), Color.AsVector(),
        ]);
    }
}
