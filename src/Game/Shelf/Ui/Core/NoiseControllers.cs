/*
 * Runs a random cycle of waits and flickers, and leaves the look of a flicker to subclasses
 * through BeginFlicker and EndFlicker. One subclass plays alpha tweens for the length of the
 * flicker; the other switches a shader on and off. The cycle starts on enabling if autoRun is set,
 * or else by StartNoise. The shader variant also needs SetNoiseMaterial(true), which autoRun takes
 * care of, before a flicker can be seen.
 */
using System.Numerics;

namespace VkoUI;

/// <summary>Waits a random time, then perhaps flickers for a random time, and so on.</summary>
public abstract class NoiseCycle : Component
{
    /// <summary>The least and the most seconds of a wait.</summary>
    [Field] public Vector2 delayRandom { get; set; }

    [Field] public Vector2 durationRandom { get; set; }

    /// <summary>Of a flicker after a wait, in percent.</summary>
    [Field] public int probability { get; set; } = 100;

    [Field] public bool autoRun { get; set; } = true;

    /// <summary>Ends the present wait or flicker.</summary>
    public void Init()
    {
        // The routine is stopped at a random point, perhaps amid a flicker, so the look must be
        // put back by hand.
        StopRoutines();
        EndFlicker();
    }

    public void StartNoise()
    {
        // Ends a cycle already under way, so that two don't flicker over each other.
        Init();
        StartRoutine(Cycle());
    }

    protected abstract void BeginFlicker(float seconds);
    protected abstract void EndFlicker();

    protected override void OnEnable()
    {
        if (autoRun) StartNoise();
    }

    protected override void OnDisable() => EndFlicker();

    private IEnumerator<Yield> Cycle()
    {
        while (true)
        {
            yield return Yield.Seconds(Within(delayRandom));
            // The draw is 0 to 99: at 100 each wait leads to a flicker, at 0 none does, and at 30
            // the draws 0 to 29 do. A miss goes straight to a new wait.
            if (World.Current.Chance.Next(100) >= probability) continue;
            var seconds = Within(durationRandom);
            BeginFlicker(seconds);
            yield return Yield.Seconds(seconds);
            EndFlicker();
        }
    }

    /// <summary>
    /// A range of (2, 5) gives 2 up to 5 seconds; equal ends give a fixed time.
    /// </summary>
    private static float Within(Vector2 range) => float.Lerp(range.X, range.Y, World.Current.Chance.NextSingle());
}

/// <summary>Flickers by playing tweens.</summary>
public sealed class NoiseController : NoiseCycle
{
    [Field] public SimpleTweenCanvasGroupAlpha[] tweenList { get; set; } = [];

    protected override void BeginFlicker(float seconds)
    {
        foreach (var tween in tweenList) tween.Play(tween.From, tween.To, seconds);
    }

    protected override void EndFlicker()
    {
        // Returns to the From look, whether or not the tween has reached To.
        foreach (var tween in tweenList) tween.SetFrom();
    }
}

/// <summary>Flickers by tearing pictures into shifted blocks.</summary>
public sealed class NoiseMaterialController : NoiseCycle
{
    /// <summary>
    /// A block is torn where its chance reaches _Threshold, so at 0.8 about a fifth are. An _Amount
    /// of 0.2 shifts them by up to 0.1 of the width either way.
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
            if (noise.graphic is not { } graphic) continue;
            // With _UseNoise at 0 the picture looks plain until a flicker begins; passing false
            // takes the material off.
            graphic.Material = !useNoise ? null : Shades.Give(graphic, Shade)
                .Set("_Amount", noise.amount).Set("_Threshold", noise.threshold).Set("_Color", noise.color)
                .Set("_PixelNumber", new Vector4(noise.pixelNumber, 0, 0)).Set("_UseNoise", 0);
        }
    }

    protected override void OnEnable()
    {
        // Comes before the base call, which starts the cycle, because Switch skips graphics that
        // have no material yet.
        if (autoRun) SetNoiseMaterial(true);
        base.OnEnable();
    }

    protected override void BeginFlicker(float seconds) => Switch(true);
    protected override void EndFlicker() => Switch(false);

    private void Switch(bool isNoisy)
    {
        IsNoisy = isNoisy;
        // The second number shifts the block coordinates in the shader's hash, so that different
        // blocks tear from one flicker to the next.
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
