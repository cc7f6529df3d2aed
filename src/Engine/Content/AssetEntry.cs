namespace Tarnel.Engine.Content;

/// <summary>What one address holds for all who use it.</summary>
internal sealed class AssetEntry
{
    private readonly AssetStore _store;
    private AssetContext _context;
    private int _uses;

    public AssetEntry(AssetStore store, AssetKind kind, string address)
    {
        (_store, Kind, Address) = (store, kind, address);
        _context = new AssetContext(store, this);
    }

    public AssetKind Kind { get; }
    public string Address { get; }

    /// <summary>The load, from the first use on.</summary>
    public Task<object> Task { get; private set; } = null!;

    /// <summary>Counts up over all entries: what an asset is made from was ready before it.</summary>
    public long ReadyAs { get; private set; }

    public bool DependsOn(string file) =>
        _context.Files.Contains(file) || _context.Parts.Any(part => part.DependsOn(file));

    public bool Needs(AssetEntry other) => this == other || _context.Parts.Any(part => part.Needs(other));

    public void Use()
    {
        _uses++;
        Task ??= Load(_context);
    }

    public void Release()
    {
        if (--_uses > 0) return;
        _store.Forget(this);
        UnloadAsync(Task, _context).Forget("Unloading");
    }

    /// <summary>Loads it anew. What was made from the old state keeps that; after a failure so do all others.</summary>
    public async Task<bool> Reload()
    {
        var context = new AssetContext(_store, this);
        var task = Load(context);
        try
        {
            await task;
        }
        catch (Exception e)
        {
            Log.Error($"Reloading {Address}: {e.Message}");
            context.Release();
            return false;
        }
        (Task, _context) = (task, context);
        return true;
    }

    private async Task<object> Load(AssetContext context)
    {
        var loaded = await Kind.Load(context);
        ReadyAs = _store.NextReady();
        return loaded;
    }

    /// <summary>What still loads is unloaded when it arrives.</summary>
    private async Task UnloadAsync(Task<object> task, AssetContext context)
    {
        // Whoever waited for one that failed has been told.
        await task.Settled();
        if (task.IsCompletedSuccessfully) Kind.Unload?.Invoke(task.Result);
        context.Release();
    }
}
