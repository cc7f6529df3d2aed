namespace Tarnel;

/// <summary>A modal that must hear from the store before it has anything to show.</summary>
public abstract class StoreModalState<TView> : ModalState<TView> where TView : UIClassBase
{
    [Inject] protected readonly PointRepository _pointRepository = null!;
    [Inject] protected readonly PaymentService _paymentService = null!;
    [Inject] protected readonly Masters _masters = null!;
    [Inject] protected readonly UIGenericModalStateFactory _genericModalStateFactory = null!;

    /// <summary>Fills the view, and answers the store's error code.</summary>
    protected abstract Task<int> OpenAsync();

    protected override IRepository[] Needs => [_messageRepository, _pointRepository];

    protected sealed override void Show()
    {
        view.Object.ActiveSelf = false;
        Talk(async () =>
        {
            // The error's dialog frees touches. Until it is there, a second tap would open this modal again.
            ShowError(await OpenAsync(), onClose: Exit);
        });
    }

    protected override void OnStateEnd()
    {
        if (IsActing) uiFade.SetConnectingVisible(false);
        base.OnStateEnd();
    }

    /// <summary>One talk with the store at a time, under the connecting sign.</summary>
    protected void Talk(Func<Task> work) => Act(_ => TalkAsync(work));

    /// <summary>What has been paid goes on to its end; only what shows it stops with the modal.</summary>
    protected void StopIfClosed()
    {
        if (!IsRunning) throw new OperationCanceledException();
    }

    /// <summary>Nothing for a code that is no error.</summary>
    protected void ShowError(int errorCode, bool isPayment = false, Action? onClose = null)
    {
        if (errorCode > 0)
            ShowResult(_messageRepository.GetMessage(PaymentService.LabelOf(errorCode, isPayment), $"{errorCode}"), onClose);
    }

    protected void ShowResult(string message, Action? onClose = null)
    {
        if (!IsRunning) return;
        var alert = UIGenericModal.CreateAlertEntity(_messageRepository.Confirm(), message, _messageRepository.Ok());
        _genericModalStateFactory.Open(alert, owner: this).Ended += () =>
        {
            if (IsRunning) onClose?.Invoke();
        };
    }

    private async Task TalkAsync(Func<Task> work)
    {
        uiFade.SetConnectingVisible(true);
        try
        {
            await work();
        }
        catch when (IsRunning)
        {
            // Also after a refused call: the view may not have come in yet, and touches would stay locked.
            Exit();
            throw;
        }
        finally
        {
            if (IsRunning) uiFade.SetConnectingVisible(false);
        }
    }
}
