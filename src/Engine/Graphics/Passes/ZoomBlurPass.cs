namespace Tarnel.Engine.Graphics;

/// <summary>Smears the picture away from a point, as a rush towards it does.</summary>
public sealed class ZoomBlurPass : ImagePass
{
    private const string Shade = """
        vec4 shade(vec2 uv)
        {
            vec2 way = (values[0].xy - uv) * values[0].z / 8.0;
            float start = fract(dot(gl_FragCoord.xy, vec2(0.7549, 0.5698)));
            vec4 sum = vec4(0.0);
            for (int i = 0; i < 8; i++) sum += texture(picture, uv + way * (start + float(i)));
            return sum / 8.0;
        }
        """;

    /// <summary>From 0 to 1, from the lower left.</summary>
    [Field] public Vector2 Center { get; set; } = new(0.5f);

    /// <summary>What part of its way to the center a point is smeared over.</summary>
    [Field] public float Strength { get; set; } = 0.15f;

    protected internal override bool HasEffect => Strength != 0;

    protected internal override void Apply(ImagePainter painter, Texture picture, RenderTarget? to) =>
        painter.Draw(Shade, picture, to, [new Vector4(Center, Strength, 0)]);
}
