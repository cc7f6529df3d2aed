namespace Tarnel;

/// <summary>
/// A state that is dark or locked while it waits. Where its work fails the player is told and led back to the title.
/// </summary>
public abstract class GuardedState : TarnelStateBehaviour
{
    [Inject] protected readonly UIFade uiFade = null!;

    /// <summary>Begins when all modules have loaded.</summary>
    protected abstract Task RunAsync(CancellationToken visit);

    protected sealed override Task OnStateBeginAsync(CancellationToken token) => Task.CompletedTask;

    protected sealed override Task OnLoadCompleteAsync(CancellationToken token) => GuardAsync(RunAsync, token);

    /// <summary>A call that was refused has a dialog that leads nowhere.</summary>
    protected override void OnLoadFailed(Exception error)
    {
        // The base cancels the visit, and would end this wait with it.
        if (error is OperationCanceledException) GiveUpAsync(token).Forget(GetType().Name);
        else base.OnLoadFailed(error);
    }

    /// <summary>Runs further work of this visit.</summary>
    protected void Guard(Func<CancellationToken, Task> work) => GuardAsync(work, token).Forget(GetType().Name);

    protected void GoToTitle() => World.Messages.Publish(new OutGameTransition(UIIndex.Title));

    /// <summary>After a call that was given up. The player may still be reading why, and leaves when done.</summary>
    private async Task GiveUpAsync(CancellationToken visit)
    {
        await Wait.Until(() => !ErrorManager.Instance.IsBusy, visit);
        GoToTitle();
    }

    private async Task GuardAsync(Func<CancellationToken, Task> work, CancellationToken visit)
    {
        try
        {
            await work(visit);
        }
        catch (OperationCanceledException) when (!visit.IsCancellationRequested && !World.IsClosing)
        {
            await GiveUpAsync(visit);
        }
        catch (Exception e) when (!visit.IsCancellationRequested && !World.IsClosing)
        {
            // Under this code a failed load, which has reported itself, gets no second dialog.
            ErrorManager.Instance.HandleClientError(ClientError.AssetLoader, e);
        }
    }
}
