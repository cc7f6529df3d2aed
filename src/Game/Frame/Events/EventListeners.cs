namespace Tarnel;

/// <summary>Listeners of the game's events that are all removed together.</summary>
public sealed class EventListeners : IDisposable
{
    private Action? _removeAll;

    public void Add<T>(Action<T> listener)
    {
        var dispatcher = EventDispatcher.I;
        dispatcher.AddEventListener(listener);
        _removeAll += () => dispatcher.RemoveEventListener(listener);
    }

    public void Dispose()
    {
        _removeAll?.Invoke();
        _removeAll = null;
    }
}
