namespace CustomErrorHandler;

/// <summary>Gives each error its one action, one at a time, and drops repetitions.</summary>
public sealed class ErrorHandler(IEnumerable<IErrorAction> errorActions)
{
    private readonly IErrorAction[] _errorActions = [.. errorActions.OrderBy(action => action.MatchPriority)];
    private readonly Queue<ErrorData> _queue = [];
    private ErrorData? _processingData;

    /// <summary>Whether an error is being dealt with, as by a dialog that waits for its answer.</summary>
    public bool IsBusy { get; private set; }

    public void Handle(int errorGroup, long errorCode, Exception? exception, ErrorHandle errorHandle) =>
        HandleAsync(new ErrorData(errorGroup, errorCode, exception, errorHandle)).Forget("Handling an error");

    /// <summary>Drops the waiting errors up to the first one that the predicate refuses.</summary>
    public void ClearQueue(Predicate<ErrorData> predicate)
    {
        while (_queue.TryPeek(out var next) && predicate(next)) Settle(_queue.Dequeue());
    }

    private async Task HandleAsync(ErrorData data)
    {
        if (IsRepeated(data))
        {
            Settle(data);
            return;
        }
        _queue.Enqueue(data);
        if (IsBusy) return;
        IsBusy = true;
        while (_queue.TryDequeue(out _processingData))
        {
            await TryExecute(_processingData);
            data = _processingData;
            _processingData = null;
            Settle(data);
        }
        IsBusy = false;
    }

    private async Task ExecuteErrorAction(ErrorData data)
    {
        var action = Array.Find(_errorActions, action => action.Match(data));
        if (action is null) return;
        var handle = data.ErrorHandle;
        DefaultLogger.Log($"ErrorAction: {action.GetType().Name}");
        if (handle.OnPrepareTask is not null) await handle.OnPrepareTask(action, data);
        handle.OnPrepare?.Invoke(action, data);
        if (!handle.SkipAction) await action.ExecuteAsync(data);
        if (handle.OnFinishTask is not null) await handle.OnFinishTask(action, data);
        handle.OnFinish?.Invoke(action, data);
    }

    private bool IsRepeated(ErrorData data)
    {
        var ignore = data.ErrorHandle.IgnoreError;
        return (_processingData is not null && ignore(_processingData, data))
            || _queue.Any(waiting => ignore(waiting, data));
    }

    private async Task TryExecute(ErrorData data)
    {
        try
        {
            await ExecuteErrorAction(data);
        }
        catch (OperationCanceledException)
        {
            // The game closes under its dialog.
        }
        catch (Exception e)
        {
            DefaultLogger.LogException(e);
        }
    }

    /// <summary>
    /// Whoever still waits for an answer gets one: errors that were dropped or whose action failed included.
    /// </summary>
    private static void Settle(ErrorData data)
    {
        try
        {
            data.GiveUp();
        }
        catch (Exception e)
        {
            DefaultLogger.LogException(e);
        }
    }
}
