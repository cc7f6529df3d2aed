using System.Collections.Immutable;

namespace Tarnel;

/// <summary>
/// The game's own events: a raised one reaches the listeners of exactly its type before the call returns. What a
/// listener throws goes to who raised the event; use the world's messages where senders must not depend on listeners.
/// </summary>
public sealed class EventDispatcher
{
    private readonly Dictionary<Type, Listeners> _listeners = [];

    public static EventDispatcher I => World.Current.Only<EventDispatcher>();

    [Spare] public int ListenerCount => _listeners.Values.Sum(listeners => listeners.Count);

    /// <summary>A listener that is added twice is called twice.</summary>
    public void AddEventListener<T>(Action<T> listener)
    {
        if (Find<T>() is not { } listeners) _listeners[typeof(T)] = listeners = new Listeners<T>();
        if (listeners.All.Contains(listener)) DefaultLogger.LogWarning($"重複登録:{typeof(T)}:{listener.Method}");
        listeners.All = listeners.All.Add(listener);
    }

    public void RemoveEventListener<T>(Action<T> listener)
    {
        if (Find<T>() is { } listeners) listeners.All = listeners.All.Remove(listener);
    }

    public bool HasEventListener<T>(Action<T> listener) => Find<T>()?.All.Contains(listener) ?? false;

    /// <summary>
    /// One that is added meanwhile hears from the next event on, one that is removed hears nothing more.
    /// </summary>
    public void RaiseEvent<T>(T payload)
    {
        if (Find<T>() is not { } listeners) return;
        var present = listeners.All;
        foreach (var listener in present)
        {
            if (listeners.All == present || listeners.All.Contains(listener)) listener(payload);
        }
    }

    public void ClearListeners<T>() => Find<T>()?.Clear();

    public void ClearListeners()
    {
        DefaultLogger.Log($"[{nameof(EventDispatcher)}] EventDispatcher : ClearListeners");
        foreach (var listeners in _listeners.Values) listeners.Clear();
    }

    private Listeners<T>? Find<T>() => (Listeners<T>?)_listeners.GetValueOrDefault(typeof(T));

    private abstract class Listeners
    {
        public abstract int Count { get; }

        public abstract void Clear();
    }

    private sealed class Listeners<T> : Listeners
    {
        /// <summary>Replaced as a whole, so that a running event keeps the listeners that it began with.</summary>
        public ImmutableArray<Action<T>> All = [];

        public override int Count => All.Length;

        public override void Clear() => All = [];
    }
}
