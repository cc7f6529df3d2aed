namespace Tarnel;

public enum Fx { greyscale, sepia, negative, hsv, gradation }

/// <summary>Beside a camera of the novel: one change of colours, after contrast and brightness.</summary>
public sealed class Effects : ImagePass
{
    private const string Shade = """
        vec4 shade(vec2 uv)
        {
            vec4 seen = texture(picture, uv);
            vec3 color = (seen.rgb / max(seen.a, 0.001) - 0.5) * values[0].x + 0.5 + values[0].y;
            float grey = dot(color, vec3(0.3, 0.59, 0.11)), kind = values[0].z;
            vec3 axis = vec3(0.57735), changed;
            if (kind < 0.5) changed = vec3(grey);
            else if (kind < 1.5) changed = grey * vec3(1.18, 0.96, 0.7) + vec3(0.05, 0.03, 0.0);
            else if (kind < 2.5) changed = 1.0 - color;
            else if (kind < 3.5)
            {
                float c = cos(values[1].x), s = sin(values[1].x);
                vec3 turned = color * c + cross(axis, color) * s + axis * dot(axis, color) * (1.0 - c);
                changed = mix(vec3(grey), turned, values[1].y) * values[1].z;
            }
            else changed = color * mix(values[3].rgb, values[2].rgb, clamp(uv.y - values[1].w + 1.0, 0.0, 1.0));
            return vec4(clamp(mix(color, changed, values[0].w), 0.0, 1.0), 1.0) * seen.a;
        }
        """;

    /// <summary>Whether contrast and brightness count.</summary>
    [Field] public bool on { get; set; } = true;
    [Field] public float contrast { get; set; }
    [Field] public float brightness { get; set; }

    [Field] public Fx effectType { get; set; } = Fx.sepia;
    [Field] public float styleStrength { get; set; }

    [Field] public bool useHSV { get; set; }

    /// <summary>Whole turns around the circle of colours.</summary>
    [Field] public float H { get; set; }
    [Field] public float S { get; set; } = 1;
    [Field] public float V { get; set; } = 1;

    [Field] public bool useGradient { get; set; }

    /// <summary>
    /// Where the top colour is reached, as a part of the picture; the bottom one lies a whole picture lower.
    /// </summary>
    [Field] public float height { get; set; } = 0.5f;
    [Field] public Color topColor { get; set; } = Color.Black;
    [Field] public Color bottomColor { get; set; } = Color.White;

    protected override bool HasEffect => (on && (contrast, brightness) != (0, 0))
        || (useHSV ? (H, S, V) != (0, 1, 1) : useGradient ? height < 2 || bottomColor != Color.White
        : styleStrength > 0);

    [Spare] public void EnableFx() => Enabled = true;
    [Spare] public void DisableFx() => Enabled = false;

    protected override void Apply(ImagePainter painter, Texture picture, RenderTarget? to)
    {
        var (kind, strength) = useHSV ? (Fx.hsv, 1) : useGradient ? (Fx.gradation, 1) : (effectType, styleStrength);
        painter.Draw(Shade, picture, to,
        [
            new(on ? 1 + contrast * 2 : 1, on ? brightness / 175 : 0, (int)kind, strength),
            new(H * MathF.Tau, S, V, height), topColor.AsVector(), bottomColor.AsVector(),
        ]);
    }
}
