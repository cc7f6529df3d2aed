namespace Tarnel.Engine.Content;

/// <summary>What one address holds for all who use it.</summary>
internal sealed class AssetEntry(AssetStore store, AssetKind kind, string address)
{
    private AssetContext _context = null!;
    private int _uses;

    public AssetKind Kind => kind;
    public string Address => address;
    public Task<object> Task { get; private set; } = null!;

    /// <summary>Counts up over all entries: what an asset is made from was ready before it.</summary>
    public long ReadyAs { get; private set; }

    public bool DependsOn(string file) => _context.Files.Contains(file) || _context.Parts.Any(part => part.DependsOn(file));

    public bool Needs(AssetEntry other) => this == other || _context.Parts.Any(part => part.Needs(other));

    public void Begin()
    {
        _context = new AssetContext(store, this);
        Task = Load(_context);
    }

    public void Use() => _uses++;

    public void Release()
    {
        if (--_uses > 0) return;
        store.Forget(this);
        Unload(Task, _context);
    }

    /// <summary>Loads it anew. What was made from the old state keeps that; after a failure so do all others.</summary>
    public async Task<bool> Reload()
    {
        var context = new AssetContext(store, this);
        var task = Load(context);
        try
        {
            await task;
        }
        catch (Exception e)
        {
            Log.Error($"Reloading {address}: {e.Message}");
            context.Release();
            return false;
        }
        (Task, _context) = (task, context);
        return true;
    }

    private async Task<object> Load(AssetContext context)
    {
        var loaded = await kind.Load(context);
        ReadyAs = store.NextReady();
        return loaded;
    }

    /// <summary>Ends a load that still runs when it is through.</summary>
    private async void Unload(Task<object> task, AssetContext context)
    {
        try
        {
            kind.Unload?.Invoke(await task);
        }
        catch (Exception)
        {
            // Who waited for it has been told.
        }
        context.Release();
    }
}
