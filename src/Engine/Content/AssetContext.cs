namespace Tarnel.Engine.Content;

/// <summary>What a loader loads with. It remembers what the asset is made from.</summary>
public sealed class AssetContext
{
    private readonly AssetEntry _owner;
    private Action? _released;

    internal AssetContext(AssetStore store, AssetEntry owner)
    {
        _owner = owner;
        Store = store;
    }

    public AssetStore Store { get; }
    public string Address => _owner.Address;

    internal HashSet<string> Files { get; } = new(StringComparer.OrdinalIgnoreCase);
    internal List<AssetEntry> Parts { get; } = [];

    public Task<byte[]> ReadAsync(string file)
    {
        Files.Add(file);
        return Store.Source.ReadAsync(file);
    }

    /// <summary>Loads something that this asset needs as long as it is there itself.</summary>
    public async Task<object> LoadAsync(Type type, string address)
    {
        var entry = Store.EntryOf(type, address);
        // Each would wait for the other for ever.
        if (entry.Needs(_owner)) throw new InvalidOperationException($"{address} and {Address} need each other");
        Parts.Add(entry);
        entry.Use();
        return await entry.Task;
    }

    public async Task<T> LoadAsync<T>(string address) where T : class => (T)await LoadAsync(typeof(T), address);

    /// <summary>Keeps the asset loaded for something made from it, until that ends.</summary>
    internal void KeepUntil(CancellationToken end)
    {
        _owner.Use();
        end.UnsafeRegister(static owner => ((AssetEntry)owner!).Release(), _owner);
    }

    /// <summary>Has something else let go of when the asset goes.</summary>
    public void OnRelease(Action release) => _released += release;

    internal void Release()
    {
        _released?.Invoke();
        _released = null;
        foreach (var part in Parts) part.Release();
        Parts.Clear();
    }
}
