namespace Tarnel.Error;

/// <summary>An action with what most of them need.</summary>
public abstract class ErrorAction(int matchPriority) : IErrorAction
{
    [Inject] protected readonly ErrorDialogs Dialogs = null!;
    [Inject] protected readonly ReturnToTitle Title = null!;

    public int MatchPriority => matchPriority;

    public abstract bool Match(ErrorData data);
    public abstract Task ExecuteAsync(ErrorData data);

    protected static bool Is(ErrorData data, ErrorGroup group) => data.ErrorGroup == (int)group;

    protected static bool Is(ErrorData data, ClientError code) =>
        Is(data, ErrorGroup.Client) && data.ErrorCode == (long)code;
}

/// <summary>An alert after which the game starts over from the title.</summary>
public abstract class AlertToTitle(int matchPriority, string title, string message, string button)
    : ErrorAction(matchPriority)
{
    public override async Task ExecuteAsync(ErrorData data)
    {
        await Dialogs.AlertAsync(title, GetMessage(data), button);
        OnClosed();
        data.GiveUp();
        Title.Go(this);
    }

    protected virtual void OnClosed() { }

    /// <summary>The text to show, or its label.</summary>
    protected virtual string GetMessage(ErrorData data) => message;
}
