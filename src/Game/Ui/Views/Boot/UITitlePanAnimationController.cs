using Tarnel.Engine.Clips;

namespace VkoUI;

/// <summary>Plays the title's clip "pan" and passes its events on.</summary>
public sealed class UITitlePanAnimationController : Component
{
    private const string Pan = "pan";

    public Action? onCompletedFadeInAnimation { get; set; }
    public Action? onShowStartButton { get; set; }
    public Action? onCompletedAnimation { get; set; }

    private ClipPlayer Clips => Object.GetOrAdd<ClipPlayer>();

    /// <summary>Without the clip the title stands still, and can be tapped all the same.</summary>
    public void Play()
    {
        if (Clips.Has(Pan)) Clips.Play(Pan);
        else Skip();
    }

    public void Skip()
    {
        OnCompletedFadeInAnimation();
        OnShowStartButton();
    }

    public void Stop() => Clips.Stop();

    public void OnCompletedFadeInAnimation() => onCompletedFadeInAnimation?.Invoke();
    public void OnShowStartButton() => onShowStartButton?.Invoke();
    public void OnCompletedAnimation() => onCompletedAnimation?.Invoke();
}
