/*
 * Puts a texture on a RawImage and changes it over time in two ways: the fades tween the image's
 * colour and the slide its anchored position, while the effects put a material on the image and
 * tween its "_EffectiveRate" from 0 to 1. All of these share _runningTween, so a fade also
 * completes an effect that is still on its way. SetRenderTexture has to come before an effect,
 * because Begin hands the material the texture that the image holds at that moment.
 */
namespace Tarnel;

/// <summary>
/// Shows the picture of a filmed avatar, with one effect at a time. A new one completes the one before.
/// </summary>
public sealed class NovelCharacterImage : Component
{
    private const string EffectiveRate = "_EffectiveRate";

    /// <summary>
    /// Eight samples on a ring, 0.785 radians apart, measure how opaque the surroundings of a pixel
    /// are. Deep inside the figure their mean is 1 and the rim 0; where half of them hit empty
    /// ground, the rim is 0.5 before the scales. Multiplying by picture.a keeps the glow off empty
    /// pixels.
    /// </summary>
    private const string RimLight = """
        uniform vec4 _EffectiveRate, _RimLightColor, _GlowScale, _WidthScale;
        uniform sampler2D _MainTex;
        vec4 shade(vec4 picture, vec4 tint, vec2 uv)
        {
            vec2 reach = _WidthScale.x / vec2(textureSize(_MainTex, 0));
            float around = 0.0;
            for (int i = 0; i < 8; i++)
                around += texture(_MainTex, uv + reach * vec2(cos(float(i) * 0.785), sin(float(i) * 0.785))).a / 8.0;
            float rim = (1.0 - around) * picture.a * _GlowScale.x * _EffectiveRate.x;
            return (picture + vec4(_RimLightColor.rgb * rim, 0.0)) * tint;
        }
        """;

    /// <summary>
    /// The weights add up to 1, so a white tone gives plain grey, and a white pixel takes on
    /// exactly the tone's colour.
    /// </summary>
    private const string Toned = """
        uniform vec4 _EffectiveRate, _Tone;
        vec4 shade(vec4 picture, vec4 tint, vec2 uv)
        {
            vec3 toned = dot(picture.rgb, vec3(0.3, 0.59, 0.11)) * _Tone.rgb;
            return vec4(mix(picture.rgb, toned, _EffectiveRate.x), picture.a) * tint;
        }
        """;

    /// <summary>
    /// Averages a 5 by 5 block of samples. At rate 1 they lie 2 texels apart and reach 4 texels to
    /// each side; at rate 0 all 25 fall on one spot and the picture stays as it is.
    /// </summary>
    private const string Blurred = """
        uniform vec4 _EffectiveRate;
        uniform sampler2D _MainTex;
        vec4 shade(vec4 picture, vec4 tint, vec2 uv)
        {
            vec2 reach = _EffectiveRate.x * 2.0 / vec2(textureSize(_MainTex, 0));
            vec4 sum = vec4(0.0);
            for (int i = 0; i < 25; i++) sum += texture(_MainTex, uv + reach * vec2(i % 5 - 2, i / 5 - 2));
            return sum / 25.0 * tint;
        }
        """;

    private readonly NovelGradientEffectPlayer _gradientPlayer = new();
    private Tween _runningTween;

    private RawImage Image => field ??= Object.GetOrAdd<RawImage>();

    public void Setup()
    {
        TransformUtils.Init(Transform);
        (Image.Area, Image.Material) = (new Rect(0, 0, 1, 1), null);
    }

    /// <summary>It takes the size of the whole screen.</summary>
    public void SetRenderTexture(Texture texture)
    {
        var screen = World.Screen.Size;
        Image.Texture = texture;
        // Turns pixels into canvas units: a screen of 2560 by 1440 at scale 2 gives 1280 by 720.
        Object.Rect.Size = screen / (Object.GetAbove<CanvasScaler>()?.ScaleFor(screen) ?? 1);
    }

    public void CompletePreviousTween() => _runningTween.End(TweenEnd.Complete);

    public void FadeIn(float duration) => Fade(0, 1, duration);
    public void FadeOut(float duration, Action? onComplete = null) =>
        Fade(1, 0, duration).Then(() => onComplete?.Invoke());

    public void SlideIn(float duration, Vector2 direction, Action? onComplete = null)
    {
        // Must come before the position is read, or a slide cut short would leave its halfway
        // point as the new target.
        CompletePreviousTween();
        var (rect, screen) = (Object.Rect, CanvasContainer.GetDefaultUICanvas().Object.Rect.Size);
        var target = rect.AnchoredPosition;
        // Counts from the anchor, not from the target: direction (1, 0) on a canvas 1920 wide
        // starts at x = -1920 and moves right.
        rect.AnchoredPosition = -direction * screen;
        _runningTween = World.Tweens
            .Run(this, rect.AnchoredPosition, target, duration, static (own, at) =>
                own.Object.Rect.AnchoredPosition = at)
            .Then(() => onComplete?.Invoke());
    }

    public void SetRimLight(Color color, float glowScale, float widthScale, float duration) => Begin(duration,
        new Material(RimLight).Set("_RimLightColor", color).Set("_GlowScale", glowScale)
            .Set("_WidthScale", widthScale * 5));

    public void SetGradient(
        Color startColor, Color endColor, Vector2 startPos, Vector2 endPos, bool reflected, float duration) =>
        Begin(duration, _gradientPlayer.Next(startColor, endColor, startPos, endPos, reflected));

    public void SetGrayscale(float duration) => Begin(duration, new Material(Toned).Set("_Tone", Color.White));
    public void SetSepia(float duration) =>
        Begin(duration, new Material(Toned).Set("_Tone", new Color(1.07f, 0.74f, 0.43f)));
    public void SetBlur(float duration) => Begin(duration, new Material(Blurred));

    public void ResetImageEffect(float duration)
    {
        // The order matters: the effect before must have reached its end before the rate is run
        // back, and the gradient must know white as its old colours before the rate falls towards
        // them.
        CompletePreviousTween();
        _gradientPlayer.SetResetProperties();
        Rate(1, 0, duration).Then(() => Image.Material = null);
        if (duration <= 0) CompletePreviousTween();
    }

    private void Begin(float duration, Material effect)
    {
        // Ends a reset that is still running before the new material goes in, so that its callback
        // can't take that material away later.
        CompletePreviousTween();
        Image.Material = effect.Set(EffectiveRate, 0).Set("_MainTex", Image.Texture);
        Rate(0, 1, duration);
        if (duration <= 0) CompletePreviousTween();
    }

    /// <summary>
    /// The material may be gone while the tween runs, as Setup removes it without ending the tween;
    /// the rate is then not written.
    /// </summary>
    private Tween Rate(float from, float to, float duration) => _runningTween =
        World.Tweens.Run(Image, from, to, duration, static (image, rate) => image.Material?.Set(EffectiveRate, rate));

    private Tween Fade(float from, float to, float duration)
    {
        CompletePreviousTween();
        Image.Color = Color.White.WithAlpha(from);
        return _runningTween =
            World.Tweens.Run(
                Image, from, to, duration, static (image, alpha) => image.Color = Color.White.WithAlpha(alpha));
    }
}
