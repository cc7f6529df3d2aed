namespace VkoUI;

public interface UICustomEventData
{
    int param { get; set; }
}

/// <summary>Events of views, by the members of any enumeration.</summary>
public sealed class UICustomEventDispatcher
{
    private readonly Dictionary<object, Delegate[]> _observers = [];

    public static UICustomEventDispatcher ED => World.Current.Only<UICustomEventDispatcher>();

    public void AddEvent<T, TData>(T type, Action<T, TData> callback) where T : notnull =>
        _observers[type] = [.. _observers.GetValueOrDefault(type) ?? [], callback];

    /// <summary>Fails where a callback can't take such data.</summary>
    public void DispatchEvent<T, TData>(T type, TData data) where T : notnull
    {
        foreach (var callback in _observers.GetValueOrDefault(type) ?? []) ((Action<T, TData>)callback)(type, data);
    }

    public void RemoveEvent<T>(T type) where T : notnull => _observers.Remove(type);

    public void RemoveEvent<T, TData>(T type, Action<T, TData> callback) where T : notnull
    {
        if (_observers.TryGetValue(type, out var all)) _observers[type] = [.. all.Where(one => !one.Equals(callback))];
    }
}
