namespace VkoUI;

/// <summary>The little mark that bobs when a tap would go on. Its clips are "In", "Out" and the loop "Feed".</summary>
public sealed class AdvTalkWindowFeedIcon : Component
{
    private Action? _onCompletedOut;

    public bool IsShow { get; private set; }

    private ClipPlayer Clips => field ??= Object.GetOrAdd<ClipPlayer>();

    public void SetVisible(bool isVisible) => Object.GetOrAdd<CanvasGroup>().Alpha = isVisible ? 1 : 0;
    [Spare] public void SetOnCompletedOuAnimCallback(Action? callback) => _onCompletedOut = callback;

    public void In()
    {
        if (IsShow) return;
        IsShow = true;
        Clips.Play("In");
    }

    public void Out()
    {
        if (!IsShow) return;
        IsShow = false;
        Clips.Play("Out");
    }

    [ClipEnd("In")] public void PlayFeedAnimation() => Clips.Play("Feed");
    [ClipEnd("Out")] public void OnCompletedOutAnimation() => _onCompletedOut?.Invoke();
}
