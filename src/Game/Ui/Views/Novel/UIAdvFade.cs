/*
 * Fades a veil by tweening the alpha of its canvas group, while the white filter over it is
 * switched without a fade. Jump sets both at once, and FadeTo moves the alpha from where it
 * stands. The public methods combine these two, and both first complete a fade that is still
 * running, so that only one writes the alpha.
 */
namespace VkoUI;

/// <summary>A veil over the background of a story: dark, or with its white filter pale.</summary>
public sealed partial class UIAdvFade : UIClassBase
{
    [Field] private readonly Image _whiteFilter;

    /// <summary>
    /// Read when a method starts, so a change shows only with the next ShowGradient, FadeIn or
    /// SlideFadeIn.
    /// </summary>
    public bool isWhiteFilter { get; set; } = true;

    public void ShowGradient() => Jump(1, isWhiteFilter);
    public void HideGradient() => Jump(0, false);
    public void SlideFadeIn(float duration, Action? onComplete) => FadeIn(duration, onComplete, to: 1);
    /// <summary>
    /// Starts from the present alpha and leaves the filter as it is, so a pale veil stays pale
    /// while it goes.
    /// </summary>
    public void SlideFadeOut(float duration, Action? onComplete) => FadeTo(0, duration, 0, onComplete);

    public void FadeIn(
        float duration = UIConstant.FADE_DURATION, Action? callback = null, float delay = 0, float to = 0)
    {
        Jump(0, isWhiteFilter);
        FadeTo(to, duration, delay, callback);
    }

    public void FadeOut(
        float duration = UIConstant.FADE_DURATION, Action? callback = null, float delay = 0, float to = 1)
    {
        HideGradient();
        FadeTo(to, duration, delay, callback);
    }

    private void Jump(float alpha, bool isWhite)
    {
        // Has to come before the assignment, or the completed fade would overwrite the alpha set
        // here.
        World.Tweens.EndOf(canvasGroup, Tarnel.Engine.Tweens.TweenEnd.Complete);
        (canvasGroup.Alpha, _whiteFilter.RendererAlpha) = (alpha, isWhite ? 1 : 0);
    }

    private void FadeTo(float target, float duration, float delay, Action? callback)
    {
        // Completed before the alpha is read: a fade to 1 that is cut short at 0.4 makes the next
        // one start from 1.
        World.Tweens.EndOf(canvasGroup, Tarnel.Engine.Tweens.TweenEnd.Complete);
        World.Tweens.Run(canvasGroup, canvasGroup.Alpha, target, duration, static (group, alpha) => group.Alpha = alpha)
            .After(delay).Then(() => callback?.Invoke());
    }
}
