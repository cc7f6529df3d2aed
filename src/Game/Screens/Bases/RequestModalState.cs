namespace Tarnel;

/// <summary>A modal that sends what the player has entered. Meanwhile it takes no second request, and stays.</summary>
public abstract class RequestModalState<TView> : ModalState<TView> where TView : UIClassBase
{
    [Inject] private readonly UIGenericModalStateFactory _dialogs = null!;

    private CancellationTokenSource _visit = new();
    private Task _work = Task.CompletedTask;

    /// <summary>Cancelled when the modal closes.</summary>
    protected CancellationToken Visit => _visit.Token;

    protected bool IsActing => !_work.IsCompleted;

    protected static string Text(string label) => LocalizeTranslator.Translate(label);

    protected void Act(Func<CancellationToken, Task> work)
    {
        if (IsRunning && !IsActing) (_work = work(Visit)).Forget(GetType().Name);
    }

    protected void Cancel()
    {
        if (!IsActing) Exit();
    }

    /// <summary>Title and message are labels.</summary>
    protected Task TellAsync(string title, string message) =>
        _dialogs.TellAsync(title, message, "General.OK", Visit).During(Visit);

    protected Task<bool> ConfirmAsync(string title, string question) =>
        _dialogs.ConfirmAsync(title, question, Visit).During(Visit);

    protected override void OnStateEnd()
    {
        _visit.Cancel();
        _visit = new();
        base.OnStateEnd();
    }
}
