using System.Numerics;
using Tarnel.Engine.Graphics;

namespace Tarnel;

/// <summary>Beside a field's camera: draws what the running volumes ask for.</summary>
public sealed class PostProcessLayer : ImagePass
{
    private const float Least = 0.001f, BloomBlur = 8;

    private const string Finish = """
        vec4 shade(vec2 uv)
        {
            vec3 color = texture(picture, uv).rgb;
            if (values[0].x > 0.0)
            {
                for (int i = 1; i < 6; i++)
                    color += texture(picture, mix(uv, vec2(0.5), values[0].x * float(i) / 5.0)).rgb;
                color /= 6.0;
            }
            float edge = smoothstep(0.35, 0.85, distance(uv, values[1].xy) + values[0].w) * values[0].z;
            return vec4(mix(mix(color, 1.0 - color, values[0].y), values[2].rgb, clamp(edge, 0.0, 1.0)), 1.0);
        }
        """;

    private const string Masked = """
        vec4 shade(vec2 uv)
        {
            float away = length((uv - 0.5) * vec2(values[0].z, 1.0)) / length(vec2(values[0].z, 1.0) * 0.5);
            return vec4(texture(picture, uv).rgb, 1.0) * clamp((away - values[0].x) / values[0].y + 1.0, 0.0, 1.0);
        }
        """;

    // Without opacity it is added to what is there.
    private const string Glow =
        "vec4 shade(vec2 uv) { return vec4(max(texture(picture, uv).rgb - 0.5, 0.0) * values[0].x, 0.0); }";

    /// <summary>Blur, bloom, inversion and zoom; and the vignette.</summary>
    private Vector4 _strengths;
    private float _vignette;
    private PostProcessVolume? _blurring, _framing;

    protected override bool HasEffect
    {
        get
        {
            Gather();
            return _strengths.Length() + _vignette > Least;
        }
    }

    protected override void Apply(ImagePainter painter, Texture picture, RenderTarget? to)
    {
        painter.Draw(Finish, picture, to,
        [
            new(_strengths.W / 100, _strengths.Z, _vignette, _framing?.VignetteAddRange ?? 0),
            new(_framing?.VignetteCenter ?? default, 0, 0), _framing?.VignetteColor.AsVector() ?? default,
        ]);
        if (_strengths.X > Least && _blurring is { BlurMask: > Least } mask)
        {
            var aspect = (float)picture.Width / picture.Height;
            Overlay(_strengths.X, Masked, new(1 - mask.BlurMask, Math.Max(0.0001f, mask.BlurMaskFadeRange), aspect, 0));
        }
        if (_strengths.Y > Least) Overlay(BloomBlur, Glow, new Vector4(_strengths.Y));

        void Overlay(float blur, string shade, Vector4 values)
        {
            var blurred = DownsampleGaussianBlur.Blur(painter, picture, blur);
            painter.Draw(shade, blurred.Texture, to, [values], Blend.Alpha);
            painter.Return(blurred);
        }
    }

    private void Gather()
    {
        (_strengths, _vignette, _blurring, _framing) = (Vector4.Zero, 0, null, null);
        foreach (var volume in PostProcessVolume.Running)
        {
            var own = new Vector4(volume.BlurScale, volume.Bloom, volume.Inverse, volume.ZoomBlur);
            var weight = Math.Clamp(volume.Weight, 0, 1);
            for (var i = 0; i < 4; i++)
            {
                if (own[i] > 0) _strengths[i] = float.Lerp(_strengths[i], own[i], weight);
            }
            if (volume.BlurScale > 0) _blurring = volume;
            if (volume.Vignette > 0) (_vignette, _framing) = (float.Lerp(_vignette, volume.Vignette, weight), volume);
        }
    }
}
