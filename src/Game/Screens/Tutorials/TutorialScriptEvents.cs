/*
 * Wraps the shared broker for the life of one script, passing calls on while recording what must
 * be undone in Dispose.
 */
namespace Tarnel;

/// <summary>The broker as one script sees it: what the script waits for and listens to ends with it.</summary>
internal sealed class TutorialScriptEvents(TutorialEventBroker broker) : ITutorialEventBroker, IDisposable
{
    private readonly CancellationTokenSource _life = new();
    /// <summary>
    /// Kept because the broker merges the listeners of a name, and its removal by name alone would
    /// drop those of others too.
    /// </summary>
    private readonly List<(string Name, Action Action)> _listeners = [];

    public bool Publish(string name) => broker.Publish(name);
    public Task WaitEventAsync(string name) => broker.WaitEventAsync(name, _life.Token);

    public void AddEventListener(string name, Action action)
    {
        _listeners.Add((name, action));
        broker.AddEventListener(name, action);
    }

    public void RemoveEventListener(string name)
    {
        foreach (var (heard, action) in _listeners.Where(listener => listener.Name == name))
            broker.RemoveEventListener(heard, action);
        _listeners.RemoveAll(listener => listener.Name == name);
    }

    public void Dispose()
    {
        foreach (var (name, action) in _listeners) broker.RemoveEventListener(name, action);
        _listeners.Clear();
        // Cancels the script's open waits; others waiting for the same event go on.
        _life.Cancel();
        _life.Dispose();
    }
}
