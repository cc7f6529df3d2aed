namespace VkoUI;

/// <summary>Light that gathers on an entry and scatters. Nothing can be touched meanwhile.</summary>
public sealed class HomeUnlockedEffectController : Component
{
    [Field] private readonly RectTransform _effect = null!;

    private TaskCompletionSource? _lockStateChanged;

    private CanvasGroup Group => field ??= Object.GetOrAdd<CanvasGroup>();

    /// <summary>Ends at the moment when the lock comes off, or when the effect is needed elsewhere.</summary>
    public Task Play(RectTransform target)
    {
        OnLockStateChanged();
        var moment = _lockStateChanged = new TaskCompletionSource();
        Group.BlocksTouches = true;
        _effect.Position = target.Position;
        Object.GetOrAdd<ClipPlayer>().Play("UnlockEffect");
        return moment.Task;
    }

    // For the events of the clip.
    public void OnLightGatherSound() => UISoundPlayer.Play("SYS_QUEST_OPEN");
    public void OnLightDisperseSound() => UISoundPlayer.Play("MISSION_BINGO_ACHIEVE04");
    public void OnLockStateChanged() => _lockStateChanged?.TrySetResult();

    [ClipEnd("UnlockEffect")]
    public void OnCompleted()
    {
        OnLockStateChanged();
        Group.BlocksTouches = false;
    }

    protected override void OnDestroy() => _lockStateChanged?.TrySetCanceled();
}
