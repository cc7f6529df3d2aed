namespace VkoUI;

/// <summary>Materials that show what lies behind a graphic blurred, in the graphic's colour and shape.</summary>
public static class GaussianWeights
{
    private const string Shade = """
        uniform sampler2D behind;
        uniform vec4 _Offset, _Weights[COUNT];
        vec4 shade(vec4 picture, vec4 tint, vec2 uv)
        {
            vec2 size = vec2(textureSize(behind, 0));
            vec2 stride = _Offset.xy / 1080.0 * size.y / size;
            // Each pixel looks a little elsewhere, which hides the steps.
            vec2 jitter = fract(dot(gl_FragCoord.xy, vec2(0.7549, 0.5698)) * vec2(1.0, 7.0)) - 0.5;
            vec2 here = gl_FragCoord.xy / size;
            vec3 sum = vec3(0.0);
            for (int y = 1 - COUNT; y < COUNT; y++)
                for (int x = 1 - COUNT; x < COUNT; x++)
                {
                    vec2 there = here + (vec2(x, y) + jitter) * stride;
                    sum += texture(behind, there).rgb * _Weights[abs(x)].x * _Weights[abs(y)].x;
                }
            return vec4(mix(texture(behind, here).rgb, sum, _Offset.z), 1.0) * tint * picture.a;
        }
        """;

    /// <summary>From the middle outwards. The first and twice each of the others make 1.</summary>
    public static float[] Of(float blur, int count)
    {
        // Relative to the first, so that a narrow blur doesn't leave only zeros.
        var spread = Math.Max(blur * blur * 0.001f, 1e-6f);
        float[] weights = [.. Enumerable.Range(0, count).Select(i => MathF.Exp(-2 * i * (i + 1) / spread))];
        var sum = 2 * weights.Sum() - weights[0];
        return [.. weights.Select(weight => weight / sum)];
    }

    /// <param name="offset">From one look to the next, in pixels of a picture that is 1080 high.</param>
    internal static Material CreateMaterial(float blur, int count, Vector2 offset, float strength) =>
        new Material($"const int COUNT = {count};\n{Shade}") { ReadsBehind = true }
            .Set("_Offset", new Vector4(offset, strength, 0))
            .Set("_Weights", [.. Of(blur, count).Select(weight => new Vector4(weight))]);
}

/// <summary>An image of frosted glass. It is costly: keep it small.</summary>
public sealed class GPassGaussianBlur : Image
{
    [Field] public float Blur { get; set; } = 100;
    [Field] public Vector2 Offset { get; set; } = new(4);

    /// <summary>Takes up changed values.</summary>
    public void UpdateInspector() => Material = GaussianWeights.CreateMaterial(Blur, 7, Offset, 1);

    public void Show(bool isShow) => Transform.LocalScale = isShow ? Vector3.One : Vector3.Zero;

    protected override void OnCreate() => UpdateInspector();
}

/// <summary>Blurs all that lies behind a layer, such as the screen behind a dialog, while it is asked to.</summary>
public sealed class CBufferGaussianBlur : Component, INeedsParts
{
    [Field] private readonly Image _gaussianLayer = null!;

    [Field] public float Blur { get; set; } = 10;
    [Field] public float Offset { get; set; } = 10;

    /// <summary>How much of the blurred picture lies over the sharp one.</summary>
    [Field] public float Strength { get; set; } = 1;

    public void RenderToBuffer()
    {
        _gaussianLayer.Material = GaussianWeights.CreateMaterial(Blur, 4, new Vector2(Offset), Strength);
        _gaussianLayer.RendererAlpha = 1;
    }

    public void CleanupBuffer() => (_gaussianLayer.Material, _gaussianLayer.RendererAlpha) = (null, 0);

    protected override void OnEnable() => CleanupBuffer();
    protected override void OnDisable() => CleanupBuffer();
}
