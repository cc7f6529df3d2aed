namespace CustomErrorHandler;

/// <summary>One reported error.</summary>
public sealed class ErrorData(int errorGroup, long errorCode, Exception? exception, ErrorHandle errorHandle)
{
    private static long s_lastId;

    [Spare] public long EntityId { get; } = Interlocked.Increment(ref s_lastId);
    public int ErrorGroup => errorGroup;
    public long ErrorCode => errorCode;
    public Exception? Exception => exception;
    public ErrorHandle ErrorHandle => errorHandle;

    /// <summary>Ends the wait of who may still hope for another end.</summary>
    public void GiveUp() => (errorHandle.ActionArgs as IAwaitedArgs)?.GiveUp();
}

/// <summary>What the reporter of an error wants and knows.</summary>
public sealed class ErrorHandle
{
    /// <summary>
    /// Asked for a new error, with the one on screen and each waiting one before it: true drops the new one.
    /// </summary>
    public Func<ErrorData, ErrorData, bool> IgnoreError { get; set; } =
        (earlier, now) => earlier.ErrorCode == now.ErrorCode;

    // Around the action, in this order: task, callback; action; task, callback.
    public Func<IErrorAction, ErrorData, Task>? OnPrepareTask { get; set; }
    public Action<IErrorAction, ErrorData>? OnPrepare { get; set; }
    public Func<IErrorAction, ErrorData, Task>? OnFinishTask { get; set; }
    public Action<IErrorAction, ErrorData>? OnFinish { get; set; }

    /// <summary>Keeps the chosen action from being run; the callbacks are called all the same.</summary>
    public bool SkipAction { get; set; }

    public string? Message { get; set; }
    public string? DebugMessage { get; set; }

    /// <summary>The route of the failed call.</summary>
    public string? Routing { get; set; }
    public string? StackTrace { get; set; }

    /// <summary>The server's result code or the platform library's error code.</summary>
    public long SubErrorCode { get; set; }

    public IErrorActionArgs? ActionArgs { get; set; }
}

/// <summary>What one kind of action needs to know.</summary>
public interface IErrorActionArgs;

/// <summary>Arguments behind which somebody waits. Told when the error is over, whatever became of it.</summary>
public interface IAwaitedArgs : IErrorActionArgs
{
    void GiveUp();
}
