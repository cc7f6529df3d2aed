/*
 * Gives graphics a shader that shifts some of their blocks sideways while a flicker lasts.
 * SetNoiseMaterial hands out the materials with the effect at zero, and Switch later writes one
 * shared value into each of them to start or stop the tearing. OnEnable therefore prepares the
 * materials before the base class gets its turn.
 */
namespace VkoUI;

/// <summary>Flickers by tearing pictures into shifted blocks.</summary>
public sealed class NoiseMaterialController : NoiseCycle
{
    /// <summary>
    /// A block tears where its pseudo-random chance reaches _Threshold.x, so 0.5 tears about half
    /// of them. The same chance picks the shift, centred on zero: an _Amount.x of 0.2 moves a block
    /// by at most 0.1 either way.
    /// </summary>
    private const string Shade = """
        uniform vec4 _UseNoise, _Amount, _Threshold, _PixelNumber, _Color;
        vec4 shade(vec4 plain, vec4 tint, vec2 uv)
        {
            // _UseNoise.y differs from flicker to flicker.
            vec2 block = floor(toPart(uv) * _PixelNumber.xy) + _UseNoise.y;
            float chance = fract(sin(dot(block, vec2(12.9898, 78.233))) * 43758.5453);
            float torn = _UseNoise.x * step(_Threshold.x, chance);
            vec4 shifted = texture(picture, toUv(toPart(uv) + vec2((fract(chance * 9.0) - 0.5) * _Amount.x, 0.0)));
            return mix(plain, shifted * opaque(_Color), torn) * tint;
        }
        """;

    [Field] public Noise[] noises { get; set; } = [];

    public bool IsNoisy { get; private set; }

    public void SetNoiseMaterial(bool useNoise)
    {
        foreach (var noise in noises)
        {
            // An entry without a graphic is passed over. Turning noise off sets the material to
            // null, after which Switch has nothing to write to there.
            if (noise.graphic is not { } graphic) continue;
            graphic.Material = !useNoise ? null : Shades.Give(graphic, Shade)
                .Set("_Amount", noise.amount).Set("_Threshold", noise.threshold).Set("_Color", noise.color)
                .Set("_PixelNumber", new Vector4(noise.pixelNumber, 0, 0)).Set("_UseNoise", 0);
        }
    }

    protected override void OnEnable()
    {
        if (autoRun) SetNoiseMaterial(true);
        base.OnEnable();
    }

    protected override void BeginFlicker(float seconds) => Switch(true);
    protected override void EndFlicker() => Switch(false);

    private void Switch(bool isNoisy)
    {
        IsNoisy = isNoisy;
        // Drawn once per switch and shared, so that all entries get the same offset, and a new
        // flicker can tear other blocks.
        var value = new Vector4(isNoisy ? 1 : 0, World.Current.Chance.Next(100), 0, 0);
        foreach (var noise in noises) noise.graphic?.Material?.Set("_UseNoise", value);
    }

    public sealed class Noise
    {
        [Field] public Graphic? graphic { get; set; }

        /// <summary>How far blocks shift, as a part of the picture's width.</summary>
        [Field] public float amount { get; set; } = 0.2f;

        /// <summary>The part of the blocks that stay.</summary>
        [Field] public float threshold { get; set; } = 0.5f;

        /// <summary>The number of blocks across and down.</summary>
        [Field] public Vector2 pixelNumber { get; set; } = new(2, 24);

        [Field] public Color color { get; set; } = Color.White;
    }
}
