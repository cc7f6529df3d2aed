namespace Tarnel;

public static class Extends
{
    /// <summary>Waits for a task and never fails: a failure or cancellation goes to the handler.</summary>
    /// <param name="token">Ends only the wait.</param>
    public static async Task WithHandler(
        this Task task, Action<Exception>? onException = null, Action? onFinally = null,
        CancellationToken token = default)
    {
        try
        {
            await task.WaitAsync(token);
        }
        catch (Exception e)
        {
            onException?.Invoke(e);
        }
        finally
        {
            onFinally?.Invoke();
        }
    }

    /// <summary>The same, with the default value after a failure.</summary>
    public static async Task<T?> WithHandler<T>(
        this Task<T> task, Action<Exception>? onException = null, Action? onFinally = null,
        CancellationToken token = default)
    {
        var wait = task.WaitAsync(token);
        await WithHandler((Task)wait, onException, onFinally, CancellationToken.None);
        return wait.IsCompletedSuccessfully ? await wait : default;
    }
}
