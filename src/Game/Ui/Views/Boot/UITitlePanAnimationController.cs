namespace VkoUI;

/// <summary>Plays the title's clip "pan" and passes its events on.</summary>
public sealed class UITitlePanAnimationController : UISimpleAnimationController
{
    public Action? onCompletedFadeInAnimation { get; set; }
    public Action? onShowStartButton { get; set; }

    /// <summary>Without the clip the title stands still, and can be tapped all the same.</summary>
    public void Pan()
    {
        if (!Play("pan").IsPlaying) Skip();
    }

    public void Skip()
    {
        OnCompletedFadeInAnimation();
        OnShowStartButton();
    }

    public void OnCompletedFadeInAnimation() => onCompletedFadeInAnimation?.Invoke();
    public void OnShowStartButton() => onShowStartButton?.Invoke();
}
