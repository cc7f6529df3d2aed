/*
 * Tweens the "_Value" of one material between 0, where nothing of the image shows, and 1, where
 * all of it does. SlideFadeIn takes the image away and leaves the material on, since that is what
 * keeps it hidden; SlideFadeOut brings it in and then drops the material.
 */
namespace Tarnel;

/// <summary>Wipes the image on its object away, or over the screen, with a soft edge.</summary>
public sealed class NovelFadeImage : Component
{
    /// <summary>
    /// The edge is a quarter of the screen wide, hence 1.25: at value 1 the far side still gets
    /// (1.25 - 1) * 4 = 1. A direction of -1 mirrors the axis, so that both wipes run from left to
    /// right.
    /// </summary>
    private const string Wipe = """
        uniform vec4 _Value, _Dir;
        vec4 shade(vec4 picture, vec4 tint, vec2 uv)
        {
            float across = 0.5 + (gl_FragCoord.x / _Dir.y - 0.5) * _Dir.x;
            return picture * tint * clamp((_Value.x * 1.25 - across) * 4.0, 0.0, 1.0);
        }
        """;

    private readonly Material _material = new(Wipe);

    public Image image => field ??= Object.GetOrAdd<Image>();

    public void SlideFadeIn(float duration, Action? onComplete) =>
        Slide(-1, 1, duration).Then(() => onComplete?.Invoke());

    public void SlideFadeOut(float duration, Action? onComplete) => Slide(1, 0, duration).Then(() =>
    {
        image.Material = null;
        onComplete?.Invoke();
    });

    private Tween Slide(int direction, float from, float duration)
    {
        image.Material = _material.Set("_Value", from)
            .Set("_Dir", new System.Numerics.Vector4(direction, World.Screen.Size.X, 0, 0));
        return World.Tweens.Run(
            this, from, 1 - from, duration, static (own, value) => own._material.Set("_Value", value));
    }
}
