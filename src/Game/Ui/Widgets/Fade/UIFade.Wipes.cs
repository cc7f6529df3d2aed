namespace VkoUI;

public sealed partial class UIFade
{
    private const string GradientShade = """
        uniform vec4 _Gradient;
        uniform vec4 _Offset;
        vec4 shade(vec4 picture, vec4 tint, vec2 uv)
        {
            // x and y are the opacity at either end, z says whether it runs downwards.
            float along = clamp(mix(uv.x, uv.y, _Gradient.z) - _Offset.x, 0.0, 1.0);
            return picture * tint * mix(_Gradient.x, _Gradient.y, along);
        }
        """;

    private readonly Material _gradient = new(GradientShade);

    /// <summary>Wipes black over the screen.</summary>
    public void SlideFadeIn(float duration, Action? onComplete) => Slide(1, duration, onComplete);

    /// <summary>Wipes the black away. The cover counts as up until the gradient is hidden.</summary>
    public void SlideFadeOut(float duration, Action? onComplete) => Slide(0, duration, onComplete);

    /// <summary>Darkens the screen towards its foot.</summary>
    [Spare] public void ShowGradient(float offset) => UseGradient(new Vector4(0, 1, 1, 0), offset);

    public void HideGradient()
    {
        MaxAlpha = 1;
        if (_rootImage.Material is null) return;
        Begin(null);
        (_rootImage.Material, canvasGroup.Alpha) = (null, 0);
        SafeUnlock();
    }

    private void Slide(float endAlpha, float duration, Action? onComplete)
    {
        UseGradient(new Vector4(endAlpha, 1 - endAlpha, 0, 0), -1);
        _owed = onComplete;
        _fade = World.Tweens.Run(this, -1f, 1, duration, static (fade, offset) => fade._gradient.Set("_Offset", offset))
            .Then(() => Begin(null));
    }

    private void UseGradient(Vector4 shape, float offset)
    {
        if (IsTransitionIn) ReplaceTransitionByBlack();
        Begin(null);
        canvasGroup.Alpha = MaxAlpha;
        _rootImage.Material = _gradient.Set("_Gradient", shape).Set("_Offset", offset);
    }
}
