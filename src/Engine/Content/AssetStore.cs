namespace Tarnel.Engine.Content;

/// <summary>How one type of asset is loaded.</summary>
internal sealed record AssetKind(Type Type, Func<AssetContext, Task<object>> Load, Action<object>? Unload);

/// <summary>
/// Finds whatever is loaded by address: templates, pictures, clips, data. Each is loaded once, shared while it is in
/// use, and released after that. Addresses ignore case. All its calls and answers belong to the main thread.
/// </summary>
public sealed class AssetStore(IContentSource source)
{
    private readonly Dictionary<Type, AssetKind> _kinds = [];
    private readonly Dictionary<(Type, string), AssetEntry> _entries = new(new KeyComparer());
    private long _lastReady;

    /// <summary>Raised when changed files have been loaded anew, with the addresses that changed by it.</summary>
    public event Action<IReadOnlyCollection<string>>? Reloaded;

    public IContentSource Source => source;

    /// <summary>The addresses in use.</summary>
    public IEnumerable<string> Loaded => _entries.Values.Select(entry => entry.Address);

    /// <summary>Teaches it a type of asset.</summary>
    public AssetStore Add<T>(Func<AssetContext, Task<T>> load, Action<T>? unload = null) where T : class
    {
        _kinds[typeof(T)] = new AssetKind(
            typeof(T), async context => await load(context), unload is null ? null : loaded => unload((T)loaded));
        return this;
    }

    public bool Knows(Type type) => _kinds.ContainsKey(type);

    /// <summary>Begins a use, which its caller ends by disposing it.</summary>
    public Asset<T> Load<T>(string address) where T : class => Use<T>(typeof(T), address);

    public Asset<object> Load(Type type, string address) => Use<object>(type, address);

    /// <summary>
    /// Loads anew all that was made from a file; components keep what they hold until they load it again.
    /// </summary>
    public async Task Reload(string file)
    {
        var changed = new HashSet<string>();
        // What is made from others comes after them.
        var stale = _entries.Values.Where(entry => entry.DependsOn(file)).OrderBy(entry => entry.ReadyAs).ToArray();
        foreach (var entry in stale)
        {
            if (await entry.Reload()) changed.Add(entry.Address);
        }
        if (changed.Count > 0) Reloaded?.Invoke(changed);
    }

    internal AssetEntry EntryOf(Type type, string address)
    {
        // A failure isn't kept: who asks next tries again.
        var key = (type, address);
        if (_entries.TryGetValue(key, out var entry) && entry.Task is not { IsFaulted: true }) return entry;
        return _entries[key] = _kinds.TryGetValue(type, out var kind)
            ? new AssetEntry(this, kind, address)
            : throw new ArgumentException($"No loader for {type.Name} was added");
    }

    internal void Forget(AssetEntry entry)
    {
        var key = (entry.Kind.Type, entry.Address);
        if (_entries.GetValueOrDefault(key) == entry) _entries.Remove(key);
    }

    internal long NextReady() => ++_lastReady;

    private Asset<T> Use<T>(Type type, string address) where T : class
    {
        var entry = EntryOf(type, address);
        entry.Use();
        return new Asset<T>(entry);
    }

    private sealed class KeyComparer : IEqualityComparer<(Type, string Address)>
    {
        public bool Equals((Type, string Address) a, (Type, string Address) b) =>
            a.Item1 == b.Item1 && a.Address.Equals(b.Address, StringComparison.OrdinalIgnoreCase);

        public int GetHashCode((Type, string Address) key) =>
            HashCode.Combine(key.Item1, key.Address.GetHashCode(StringComparison.OrdinalIgnoreCase));
    }
}
