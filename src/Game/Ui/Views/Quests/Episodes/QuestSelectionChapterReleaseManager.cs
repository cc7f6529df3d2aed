namespace VkoUI;

/// <summary>The scene in which the fruit of a new episode ripens. Who plays it destroys it when it has ended.</summary>
public sealed class QuestSelectionChapterReleaseManager : Component, INeedsParts
{
    [Field] private readonly XIUILoadAssetImage _aumraFruits = null!;

    private Action? _onComplete;

    /// <summary>Runs when the scene covers the screen.</summary>
    public Action? FadeInTimingAction { get; set; }

    public void PlayRelease(string fruit, Action onComplete)
    {
        _aumraFruits.Set(fruit);
        _onComplete = onComplete;
        Object.GetOrAdd<ClipPlayer>().Play("Release");
    }

    // For the clip.
    public void OnFadeIn() => FadeInTimingAction?.Invoke();
    public void OnRipe() => UISoundPlayer.Play(UISoundPlayer.SEList.SYS_MEMORY_OPEN);
    [ClipEnd("Release")] public void OnCompleted() => Interlocked.Exchange(ref _onComplete, null)?.Invoke();
}
