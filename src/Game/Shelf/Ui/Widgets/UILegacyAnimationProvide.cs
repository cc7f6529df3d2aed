using ClipState = VkoUI.UILgcyAnimationClipData.State;

namespace VkoUI;

/// <summary>Clips of one terminal that play as a group, which can be played again once it is complete.</summary>
public abstract class UILegacyAnimationProvide(UILegacyAnimationTerminal terminal, List<UILgcyAnimationClipData> clips)
{
    private Action? _onAllDoneCallback;
    private bool _isRunning;
    private bool _isPause;

    public IReadOnlyList<UILgcyAnimationClipData> dataList => clips;

    protected UILegacyAnimationTerminal Terminal => terminal;

    public bool IsPlayable() => _isRunning && !_isPause;
    public bool IsPause() => _isPause;
    public bool IsAllFinish() => clips.TrueForAll(static clip => clip.state == ClipState.DONE);

    /// <summary>What runs when all its clips are complete, or it is terminated.</summary>
    public UILegacyAnimationProvide Done(Action? callback)
    {
        _onAllDoneCallback = callback;
        return this;
    }

    public void Play()
    {
        if (_isRunning || !terminal.Wake()) return;
        _isRunning = true;
        foreach (var clip in clips) clip.state = ClipState.WAIT;
        StartClips();
    }

    public void Pause()
    {
        if (IsPlayable()) terminal.Hold(clips, _isPause = true);
    }

    public void Resume()
    {
        if (_isPause) terminal.Hold(clips, _isPause = false);
    }

    /// <summary>Puts its clips at their ends, also those that never began. Not while it is paused.</summary>
    public void Terminate()
    {
        if (_isPause || terminal.IsDestroyed) return;
        foreach (var clip in clips) terminal.SkipToEnd(clip);
        Complete();
    }

    internal void Update()
    {
        foreach (var clip in clips)
        {
            if (IsPlayable() && clip.state == ClipState.PLAY && terminal.RunsOut(clip)) terminal.Finish(clip);
        }
        if (!IsPlayable()) return;
        if (IsAllFinish()) Complete();
        else StartClips();
    }

    /// <summary>Starts the waiting clips whose turn it is.</summary>
    protected abstract void StartClips();

    private void Complete()
    {
        _isRunning = false;
        _onAllDoneCallback?.Invoke();
    }
}

/// <summary>One clip after the other. They raise no start events.</summary>
public sealed class UILegacyAnimationSequenceProvide(
    UILegacyAnimationTerminal terminal, List<UILgcyAnimationClipData> clips) : UILegacyAnimationProvide(terminal, clips)
{
    public UILgcyAnimationClipData? currentClipData => dataList.FirstOrDefault(clip => clip.state != ClipState.DONE);

    protected override void StartClips()
    {
        if (currentClipData is { state: ClipState.WAIT } next) Terminal.Start(next, isAnnounced: false);
    }
}

/// <summary>All clips at once; the one that was named first lies on top.</summary>
public sealed class UILegacyAnimationSyncProvide(
    UILegacyAnimationTerminal terminal, List<UILgcyAnimationClipData> clips) : UILegacyAnimationProvide(terminal, clips)
{
    protected override void StartClips()
    {
        for (var i = 0; i < dataList.Count; i++)
        {
            if (dataList[i].state == ClipState.WAIT) Terminal.Start(dataList[i], isAnnounced: true);
        }
    }
}
