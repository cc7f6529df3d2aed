namespace Tarnel;

/// <summary>Beside a field's camera: draws what the running volumes ask for.</summary>
public sealed class PostProcessLayer : ImagePass
{
    private const float Least = 0.001f, BloomBlur = 8, MostStops = 20;

    /// <summary>Parts the colours, and dims or brightens by what sixteen places show on the average.</summary>
    private const string Lens = """
        vec4 shade(vec2 uv)
        {
            vec2 apart = (uv - 0.5) * values[0].x * 0.02;
            vec3 color = vec3(texture(picture, uv + apart).r, texture(picture, uv).g, texture(picture, uv - apart).b);
            if (values[0].y > -20.0 || values[0].z < 20.0)
            {
                float sum = 0.0;
                for (int i = 0; i < 16; i++)
                    sum += dot(texture(picture, (vec2(i % 4, i / 4) + 0.5) / 4.0).rgb, vec3(0.3, 0.59, 0.11));
                float stops = log2(max(sum / 16.0, 0.001) / 0.18);
                color *= mix(1.0, exp2(clamp(stops, values[0].y, values[0].z) - stops), values[0].w);
            }
            return vec4(clamp(color, 0.0, 1.0), 1.0);
        }
        """;

    private const string Finish = """
        vec4 shade(vec2 uv)
        {
            vec3 color = texture(picture, uv).rgb;
            if (values[0].x > 0.0)
            {
                float far = values[0].x * (1.0 + values[1].w * distance(uv, vec2(0.5)));
                int count = int(values[1].z);
                for (int i = 1; i <= count; i++)
                    color += texture(picture, mix(uv, vec2(0.5), min(far, 1.0) * float(i) / float(count))).rgb;
                color /= float(count + 1);
            }
            float edge = smoothstep(0.35, 0.85, distance(uv, values[1].xy) * values[3].x + values[0].w) * values[0].z;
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
    private PostProcessVolume? _blurring, _framing, _zooming;

    /// <summary>How far colours part; the least and the most light, in stops, and how much those count.</summary>
    private Vector4 _lens;

    protected override bool HasEffect
    {
        get
        {
            Gather();
            return _strengths.Length() + _vignette + _lens.X + _lens.W > Least;
        }
    }

    protected override void Apply(ImagePainter painter, Texture picture, RenderTarget? to)
    {
        if (_lens.X + _lens.W > Least)
        {
            var seen = painter.Rent(picture.Width, picture.Height);
            painter.Draw(Lens, picture, seen, [_lens]);
            Finally(painter, seen.Texture, to);
            painter.Return(seen);
        }
        else
        {
            Finally(painter, picture, to);
        }
    }

    private void Finally(ImagePainter painter, Texture picture, RenderTarget? to)
    {
        painter.Draw(Finish, picture, to,
        [
            new(_strengths.W / 100, _strengths.Z, _vignette, _framing?.VignetteAddRange ?? 0),
            new(_framing?.VignetteCenter ?? default, Math.Clamp(_zooming?.ZoomBlurSampleCount ?? 2, 2, 10),
                _zooming?.ZoomBlurDistanceMultiplier ?? 0),
            _framing?.VignetteColor.AsVector() ?? default, new(_framing?.VignetteCenterAmp ?? 1),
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
        (_strengths, _vignette, _blurring, _framing, _zooming) = (Vector4.Zero, 0, null, null, null);
        _lens = new(0, -MostStops, MostStops, 0);
        foreach (var volume in PostProcessVolume.Running)
        {
            var own = new Vector4(volume.BlurScale, volume.Bloom, volume.Inverse, volume.ZoomBlur);
            var weight = Math.Clamp(volume.Weight, 0, 1);
            for (var i = 0; i < 4; i++)
            {
                if (own[i] > 0) _strengths[i] = float.Lerp(_strengths[i], own[i], weight);
            }
            if (volume.BlurScale > 0) _blurring = volume;
            if (volume.ZoomBlur > 0) _zooming = volume;
            if (volume.ChromaticAberration > 0) _lens.X = float.Lerp(_lens.X, volume.ChromaticAberration, weight);
            if (volume.LimitsLight)
            {
                _lens = new(_lens.X, Math.Max(volume.MinLuminance, -MostStops),
                    Math.Min(volume.MaxLuminance, MostStops), weight);
            }
            if (volume.Vignette > 0) (_vignette, _framing) = (float.Lerp(_vignette, volume.Vignette, weight), volume);
        }
    }
}
