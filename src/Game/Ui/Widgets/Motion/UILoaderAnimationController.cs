/*
 * Shows and hides the spinner through the alpha of its CanvasGroup, so the object itself stays
 * active; Play and Stop do nothing unless IsRunning.
 */
namespace VkoUI;

/// <summary>A spinner: the clip "Default" of its object.</summary>
public sealed class UILoaderAnimationController : Component
{
    public void Play()
    {
        if (!IsRunning) return;
        Get<ClipPlayer>()?.Play("Default");
        SetVisible(true);
    }

    public void Stop()
    {
        if (!IsRunning) return;
        Get<ClipPlayer>()?.Stop();
        SetVisible(false);
    }

    public void SetVisible(bool isVisible) => Object.GetOrAdd<CanvasGroup>().Alpha = isVisible ? 1 : 0;
}
