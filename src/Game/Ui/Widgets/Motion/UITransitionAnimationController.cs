namespace VkoUI;

/// <summary>The picture that covers a change of screens with its clip "In" and uncovers it with "Out".</summary>
public sealed class UITransitionAnimationController : UISimpleAnimationController
{
    public Action? onFinishedInAnimation { get; set; }
    public Action? onFinishedOutAnimation { get; set; }

    public void SetVisible(bool isVisible) => Object.GetOrAdd<CanvasGroup>().Alpha = isVisible ? 1 : 0;

    [ClipEnd("In")]
    public void OnFinishedInAnimation() => onFinishedInAnimation?.Invoke();

    [ClipEnd("Out")]
    public void OnFinishedOutAnimation() => onFinishedOutAnimation?.Invoke();
}
