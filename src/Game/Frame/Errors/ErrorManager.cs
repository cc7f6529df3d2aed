namespace Tarnel;

/// <summary>
/// Where everything is reported that players must see or that changes the flow of the game. Reporting returns at once;
/// who must know how it ends passes <see cref="ShowRetryDialogAction.Args"/>.
/// </summary>
public sealed class ErrorManager
{
    [Inject] private readonly ErrorHandler _errorHandler = null!;

    /// <summary>Set before anything can fail.</summary>
    public static ErrorManager Instance
    {
        get => World.Current.Only<Slot>().Value
            ?? throw new InvalidOperationException("An error is reported before the start-up has set an ErrorManager");
        set => World.Current.Only<Slot>().Value = value;
    }

    public bool IsBusy => _errorHandler.IsBusy;

    public void HandleClientError(ClientError errorCode, ErrorHandle? errorHandle = null) =>
        HandleClientError(errorCode, null, errorHandle);

    public void HandleClientError(ClientError errorCode, Exception? exception, ErrorHandle? errorHandle = null) =>
        Handle(ErrorGroup.Client, errorCode, (long)errorCode, exception, errorHandle);

    public void HandleServerError(
        ClientServerError error, ErrorHandle? errorHandle = null, Exception? exception = null) =>
        Handle(ErrorGroup.Server, error, (long)error, exception, errorHandle);

    public void HandleKestLibError(
        ClientKestLibError error, int kestLibErrorCode, Exception? exception = null, ErrorHandle? errorHandle = null)
    {
        errorHandle ??= new ErrorHandle();
        errorHandle.SubErrorCode = kestLibErrorCode;
        Handle(ErrorGroup.KestLib, error, (long)error, exception, errorHandle);
    }

    /// <summary>Drops the waiting errors up to the first one that the predicate refuses.</summary>
    [Spare] public void ClearQueue(Predicate<ErrorData> predicate) => _errorHandler.ClearQueue(predicate);

    private void Handle(ErrorGroup group, Enum name, long code, Exception? exception, ErrorHandle? errorHandle)
    {
        errorHandle ??= new ErrorHandle();
        ErrorLogger.Log(errorHandle, group, name, exception);
        _errorHandler.Handle((int)group, code, exception, errorHandle);
    }

    private sealed class Slot
    {
        public ErrorManager? Value;
    }
}
