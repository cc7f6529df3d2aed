namespace Tarnel;

/// <summary>
/// Where the scripts of tutorials, their steps and the screens meet. An event that nobody waits for is not remembered.
/// </summary>
public sealed class TutorialEventBroker : ITutorialEventBroker
{
    private readonly Dictionary<string, TutorialEventTask> _waits = [];
    private readonly Dictionary<string, Action> _callbacks = [];

    public bool HasWaiter(string name) => _callbacks.ContainsKey(name) || _waits.ContainsKey(name);

    /// <summary>Both listeners and waits hear it. False where there are none.</summary>
    public bool Publish(string name)
    {
        if (!HasWaiter(name))
        {
            DefaultLogger.Log($"[Publish] 素通りした: {name}");
            return false;
        }
        TutorialLogger.Log($"[Publish{(_callbacks.ContainsKey(name) ? 1 : 2)}] 発行: {name}");
        _callbacks.GetValueOrDefault(name)?.Invoke();
        if (_waits.Remove(name, out var wait)) wait.Complete();
        return true;
    }

    public bool Publish(TutorialEventKey key) => Publish(key.ToString());

    /// <summary>Publishes it once somebody waits for it, however slow he is.</summary>
    public async Task PublishWhenAwaitedAsync(string name, CancellationToken until)
    {
        await Wait.Until(() => HasWaiter(name), until);
        Publish(name);
    }

    public Task WaitEventAsync(string name) => WaitEventAsync(name, default);
    public Task WaitEventAsync(TutorialEventKey key, CancellationToken until) => WaitEventAsync(key.ToString(), until);

    public async Task WaitEventAsync(string name, CancellationToken until)
    {
        var wait = _waits.GetValueOrDefault(name) ?? (_waits[name] = new());
        TutorialLogger.Log($"[WaitEventAsync] 待ち: {name}");
        try
        {
            await wait.WaitAsync(until);
            TutorialLogger.Log($"[WaitEventAsync] 再開: {name}");
        }
        finally
        {
            if (!wait.IsAwaited && _waits.GetValueOrDefault(name) == wait) _waits.Remove(name);
        }
    }

    public void AddEventListener(string name, Action action) =>
        _callbacks[name] = _callbacks.GetValueOrDefault(name) + action;

    /// <summary>Drops all listeners of the event.</summary>
    public void RemoveEventListener(string name) => _callbacks.Remove(name);

    public void RemoveEventListener(string name, Action action)
    {
        if (_callbacks.GetValueOrDefault(name) - action is { } rest) _callbacks[name] = rest;
        else _callbacks.Remove(name);
    }

    /// <summary>What all share who wait for the same event.</summary>
    private sealed class TutorialEventTask
    {
        private readonly TaskCompletionSource _completed = new();
        private int _waiting;

        public bool IsAwaited => _waiting > 0;

        public void Complete() => _completed.TrySetResult();

        public async Task WaitAsync(CancellationToken until)
        {
            _waiting++;
            try
            {
                await _completed.Task.WaitAsync(until);
            }
            finally
            {
                _waiting--;
            }
        }
    }
}
