namespace VkoUI;

/// <summary>What a view keeps by name while it lives, such as pictures that it has loaded.</summary>
public sealed class ObjectCache<T> : IDisposable
{
    private readonly Dictionary<string, T> _caches = [];

    /// <summary>The first value of a key stays.</summary>
    public void AddCache(string? key, T value)
    {
        if (!string.IsNullOrEmpty(key)) _caches.TryAdd(key, value);
    }

    public T? GetValue(string? key) => CompareKey(key) ? _caches[key!] : default;

    /// <summary>Adds nothing.</summary>
    public void UpdateCache(T value, string? key)
    {
        if (CompareKey(key)) _caches[key!] = value;
    }

    public bool CompareKey(string? key) => key is not null && _caches.ContainsKey(key);

    public void Dispose() => _caches.Clear();
}
