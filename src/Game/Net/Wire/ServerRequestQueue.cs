namespace HTTPComm;

/// <summary>Keeps one request on the wire at a time; the others follow in the order in which they came.</summary>
public sealed class ServerRequestQueue
{
    private readonly Queue<TaskCompletionSource> _waiting = [];
    private bool _isBusy;

    public static ServerRequestQueue Instance => World.Current.Only<ServerRequestQueue>();

    public async Task<T> Reserve<T>(Func<Task<T>> send)
    {
        if (_isBusy)
        {
            var turn = new TaskCompletionSource();
            _waiting.Enqueue(turn);
            await turn.Task;
        }
        _isBusy = true;
        try
        {
            return await send();
        }
        finally
        {
            _isBusy = _waiting.TryDequeue(out var next);
            next?.SetResult();
        }
    }

    /// <summary>Cancels all that wait for their turn; the one on the wire goes on to its end.</summary>
    public void OnError()
    {
        var dropped = _waiting.ToArray();
        _waiting.Clear();
        foreach (var turn in dropped) turn.SetCanceled();
    }
}
