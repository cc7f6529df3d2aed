namespace Tarnel;

/// <summary>
/// The state of a modal: it loads its view, keeps touches away until that has come in, and plays it out when it ends.
/// On every way out touches are free again and <see cref="OnClosed"/> runs.
/// </summary>
public abstract class ModalState<TView> : VkoStateBehaviour where TView : UIClassBase
{
    [Field] protected StateLink _exitState = null!;

    [Inject] protected readonly UserInfo _userInfo = null!;
    [Inject] protected readonly MessageRepository _messageRepository = null!;

    private readonly LoadUIStateModule<TView> _viewLoadModule = new();
    private UIViewHandler<TView>? _viewHandler;
    private CancellationTokenRegistration _viewWatch;
    private bool _holdsLock;

    /// <summary>There from <see cref="Show"/> until the state ends.</summary>
    protected TView view => _viewHandler!.view;

    private UIGenericModalStateFactory Dialogs => field ??= container.Resolve<UIGenericModalStateFactory>();

    /// <summary>The default one unless another is given.</summary>
    protected virtual Canvas? canvas => null;

    /// <summary>Whether its view goes without playing out, as when the screen below goes too.</summary>
    protected virtual bool LeavesAtOnce => false;

    /// <summary>Fills the view and plays it in with its Initialize, or exits.</summary>
    protected abstract void Show();

    /// <summary>Runs when the view has gone, or the state has ended without one.</summary>
    protected virtual void OnClosed() { }

    protected void Exit() => Follow(_exitState);

    /// <summary>For its usual way out: while it sends something it stays.</summary>
    protected void Cancel()
    {
        if (!IsActing) Exit();
    }

    /// <summary>Title and message are labels.</summary>
    protected Task TellAsync(string title, string message) =>
        Dialogs.TellAsync(title, message, "General.OK", token).During(token);

    /// <summary>
    /// Whether others will be able to read what the player has written. Where a font lacks a character, he is told
    /// which, and mends it.
    /// </summary>
    protected async Task<bool> IsReadableAsync(string text)
    {
        if (World.Texts.Engine.Fonts.Unshown(text) is not { } shown) return true;
        await TellAsync("Error.Error", _messageRepository.GetMessage("Error.UnknownCharacters", shown.AsPlain()));
        return false;
    }

    protected Task<bool> ConfirmAsync(string title, string question) =>
        Dialogs.ConfirmAsync(title, question, token).During(token);

    /// <summary>For a button that tells the opener and then closes the modal.</summary>
    protected Action ExitAfter(Action? tell) => () =>
    {
        tell?.Invoke();
        if (IsRunning) Exit();
    };

    protected override IStateModule[] Modules => [_viewLoadModule];

    protected override void OnStateBegin()
    {
        uiFade.LockTouch(_holdsLock = true);
        base.OnStateBegin();
    }

    protected override void OnLoadComplete()
    {
        try
        {
            _viewHandler = UIViewPool.AddView<TView>(_viewLoadModule.asset, canvas);
            ExitWithTheView();
            Show();
            view.AddInAnimationFinishCallBack(Unlock);
        }
        catch
        {
            Exit();
            throw;
        }
    }

    protected override void OnLoadFailed(Exception error) => Exit();

    protected override void OnStateEnd()
    {
        base.OnStateEnd();
        _viewWatch.Dispose();
        Unlock();
        var handler = _viewHandler;
        _viewHandler = null;
        if (World.IsClosing) return;
        if (handler is { HasView: true } && !LeavesAtOnce) handler.view.OutWithAnimation(Close);
        else Close();

        void Close()
        {
            handler?.Destroy();
            OnClosed();
        }
    }

    /// <summary>A view that another one destroys can't come in or be answered any more.</summary>
    private void ExitWithTheView() => _viewWatch = view.Object.Lifetime.Register(() =>
    {
        if (!World.IsClosing) Exit();
    });

    private void Unlock()
    {
        if (_holdsLock && uiFade.Exists()) uiFade.LockTouch(false);
        _holdsLock = false;
    }
}
