namespace Tarnel;

/// <summary>
/// A step on the way into the game. Its work ends with its visit, and where that work fails the player is told and led
/// back to the title: these screens are dark or locked while they wait.
/// </summary>
public abstract class BootState : VkoStateBehaviour
{
    private CancellationTokenSource _visit = new();

    [Inject] protected readonly UIFade uiFade = null!;
    [Inject] protected readonly MessageRepository messages = null!;
    [Inject] protected readonly UIGenericModalStateFactory dialogs = null!;
    [Inject] protected readonly UserStartupStatusRepository startup = null!;

    /// <summary>Loads what the state needs beside its modules and the messages.</summary>
    protected virtual Task PrepareAsync() => Task.CompletedTask;

    /// <summary>Begins when all has loaded.</summary>
    protected abstract Task RunAsync(CancellationToken visit);

    protected override void OnStateBegin()
    {
        _visit = new CancellationTokenSource();
        base.OnStateBegin();
    }

    protected sealed override void OnLoadComplete() => Guard(async visit =>
    {
        await PrepareAsync().WaitAsync(visit);
        await messages.LoadAsync().WaitAsync(visit);
        await RunAsync(visit);
    });

    protected override void OnStateEnd()
    {
        _visit.Cancel();
        base.OnStateEnd();
    }

    protected void Guard(Func<CancellationToken, Task> work) => GuardAsync(work, _visit.Token).Forget(GetType().Name);

    /// <summary>Ends when the screen is black.</summary>
    protected Task CoverAsync(float seconds = UIConstant.FADE_DURATION, float delay = 0)
    {
        var covered = new TaskCompletionSource();
        uiFade.FadeInToBlack(seconds, () => covered.TrySetResult(), delay);
        return covered.Task.WaitAsync(_visit.Token);
    }

    /// <summary>Yes or no, to a message with the title of that label.</summary>
    protected async Task<bool> ConfirmAsync(string title, string message) =>
        await dialogs.OpenAsync(
            messages.GetMessage(title), message, messages.Yes(), messages.No(), topLevelModal: true, token: _visit.Token)
        == UIGenericModal.ReturnValue.Positive;

    /// <summary>Takes labels.</summary>
    protected Task AlertAsync(string title, string message, string button) => dialogs.OpenAlertAsync(
        messages.GetMessage(title), messages.GetMessage(message), messages.GetMessage(button), _visit.Token);

    protected void GoToTitle() => World.Messages.Publish(new OutGameTransition(UIIndex.Title));

    private async Task GuardAsync(Func<CancellationToken, Task> work, CancellationToken visit)
    {
        try
        {
            await work(visit);
        }
        catch (OperationCanceledException) when (!visit.IsCancellationRequested && !World.IsClosing)
        {
            // A call that was given up: the player has been told why.
            GoToTitle();
        }
        catch (Exception e) when (!visit.IsCancellationRequested && !World.IsClosing)
        {
            // Under this code a failed load, which has reported itself, gets no second dialog.
            ErrorManager.Instance.HandleClientError(ClientError.AssetLoader, e);
        }
    }
}

/// <summary>One that shows a view, which goes out at the end of the visit.</summary>
public abstract class BootState<TView> : BootState where TView : UIClassBase
{
    private readonly LoadUIStateModule<TView> _viewLoadModule = new();
    private UIViewHandler<TView>? _viewHandler;

    /// <summary>The canvas that lies over the cover.</summary>
    protected static Canvas OverTheCover => CanvasContainer.GetCanvas(RootState.ScreenSpaceCanvas);

    protected TView CreateView(Canvas? canvas = null) =>
        (_viewHandler = UIViewPool.AddView<TView>(_viewLoadModule.asset!, canvas)).view;

    protected override void OnStateAwake() => AddModule(_viewLoadModule);

    protected override void OnStateEnd()
    {
        base.OnStateEnd();
        if (_viewHandler is { HasView: true } handler) handler.view.OutWithAnimation(handler.Destroy);
        _viewHandler = null;
    }
}
