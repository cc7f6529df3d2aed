namespace Tarnel;

/// <summary>Where a tutorial's script and the game meet. A key that nobody waits for is not remembered.</summary>
public sealed class TutorialEventBroker : ITutorialEventBroker
{
    private readonly Dictionary<string, TaskCompletionSource> _waits = [];
    private readonly Dictionary<string, Action> _callbacks = [];

    public bool HasWaiter(string name) => _callbacks.ContainsKey(name) || _waits.ContainsKey(name);

    /// <summary>Both listeners and waits hear it. False where there are none.</summary>
    public bool Publish(string name)
    {
        if (!HasWaiter(name)) return false;
        TutorialLogger.Log("[Publish] 発行: " + name);
        _callbacks.GetValueOrDefault(name)?.Invoke();
        if (_waits.Remove(name, out var wait)) wait.TrySetResult();
        return true;
    }

    public Task WaitEventAsync(string name) => (_waits.GetValueOrDefault(name) ?? (_waits[name] = new())).Task;

    public void AddEventListener(string name, Action action) =>
        _callbacks[name] = _callbacks.GetValueOrDefault(name) + action;

    public void RemoveEventListener(string name) => _callbacks.Remove(name);

    /// <summary>Cancels every wait and forgets the listeners.</summary>
    public void Clear()
    {
        var waits = _waits.Values.ToArray();
        _waits.Clear();
        _callbacks.Clear();
        foreach (var wait in waits) wait.TrySetCanceled();
    }
}
