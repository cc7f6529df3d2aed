namespace Tarnel;

/// <summary>A screen that comes out of the dark, stays for a while or until it is tapped, and goes.</summary>
public abstract class PassingScreenState<TView> : BootState<TView> where TView : UIClassBase
{
    protected const float FadeTime = 0.2f;

    [Field] private readonly StateLink nextState = null!;

    protected abstract double Seconds { get; }
    protected abstract float LeavingSeconds { get; }

    protected abstract void Show(TView view, Action onTap);

    protected sealed override async Task RunAsync(CancellationToken visit)
    {
        var tapped = new TaskCompletionSource();
        Show(CreateView(), () => tapped.TrySetResult());
        uiFade.FadeOutToBlack(FadeTime);
        await await Task.WhenAny(tapped.Task, Wait.Seconds(Seconds, visit));
        await uiFade.CoverAsync(visit, LeavingSeconds);
        Follow(nextState);
    }
}
