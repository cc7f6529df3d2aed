namespace VkoUI;

/// <summary>
/// One step of a result. It is hidden until its turn, comes in with its clip "In" and then counts or stamps. Its
/// document shows it as it is at the end, so a skip only has to leave the clips.
/// </summary>
public abstract class XIUIQuestResultStep : XIUICustomBase
{
    private readonly List<ISoundHandler> _sounds = [];
    private CancellationTokenSource? _skip;

    protected virtual bool CanBeSkipped => true;

    /// <summary>Ends when it has played or been skipped; cancelled where it is destroyed.</summary>
    public async Task PlayAsync()
    {
        var lifetime = Object.Lifetime;
        using var skip = _skip = CancellationTokenSource.CreateLinkedTokenSource(lifetime);
        Object.ActiveSelf = true;
        try
        {
            await PlayClip(Object, "In", skip.Token);
            await PresentAsync(skip.Token);
        }
        catch (OperationCanceledException) when (skip.IsCancellationRequested && !lifetime.IsCancellationRequested)
        {
            _sounds.ForEach(sound => sound.Dispose());
        }
        finally
        {
            _skip = null;
        }
        ShowEnd();
        if (skip.IsCancellationRequested) Settle();
    }

    /// <summary>Does nothing unless it is playing.</summary>
    public void Skip()
    {
        if (CanBeSkipped) _skip?.Cancel();
    }

    /// <summary>Shows an object and ends with its clip, or at once where it has none.</summary>
    public static Task PlayClip(SceneObject target, string clip, CancellationToken skip)
    {
        target.ActiveSelf = true;
        var run = target.Get<ClipPlayer>()?.Play(clip) ?? default;
        return Wait.Until(() => !run.IsPlaying, skip);
    }

    /// <summary>For the events of clips too. A skip stops it.</summary>
    public void PlaySound(string cue) => _sounds.Add(UISoundPlayer.Play(cue));

    protected void PlaySound(UISoundPlayer.SEList se) => PlaySound(se.ToString());

    protected abstract Task PresentAsync(CancellationToken skip);

    /// <summary>Shows all that <see cref="PresentAsync"/> leads to, however far that has got.</summary>
    protected abstract void ShowEnd();

    protected static Task CountAsync(XIUIText text, CancellationToken skip)
    {
        var counter = text.Get<CounterNumText>()!;
        counter.Play();
        return Wait.Until(() => !counter.animationModule.IsCounting, skip);
    }

    private void Settle()
    {
        foreach (var player in Object.GetBelow<ClipPlayer>())
        {
            if (player.Layer() is { IsPlaying: true, Clip: { Loops: false } clip } layer) layer.Seek(clip.Length);
        }
    }
}

/// <summary>The steps of a result, as a view hears of them.</summary>
/// <param name="step">None for a pause in which another view may be shown.</param>
public sealed record QuestResultStream(QuestResultStream.State state, XIUIQuestResultStep? step = null)
{
    public enum State
    {
        NONE, ACHIEVEMENT, MISSION, CLEAR_TIME, USER_RANK, RANK_UP, PROFIENCY_UP, GROWTH_PARTY, GOLD_REWARD,
        CLEAR_REWARD, FIRST_CLEAR_REWARD, DROP_ITEM,
    }
}
