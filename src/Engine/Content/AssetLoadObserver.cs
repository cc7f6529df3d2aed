namespace Tarnel.Engine.Content;

/// <summary>
/// Knows all loaders of a world that hold something, so that everything can be let go of in one step.
/// </summary>
public sealed class AssetLoadObserver
{
    private readonly HashSet<IAssetLoader> _loaders = [];

    /// <summary>Raised with the address whenever a loader is asked for its asset.</summary>
    public event Action<string>? OnRequestLoad;

    /// <summary>True on a thread that runs no world.</summary>
    public static bool isInstanceNull => !World.HasCurrent;

    public int Count => _loaders.Count;

    public static AssetLoadObserver GetInstance() => World.Current.Only<AssetLoadObserver>();

    public void AddLoader(string filePath, IAssetLoader loader)
    {
        _loaders.Add(loader);
        OnRequestLoad?.Invoke(filePath);
    }

    public void RemoveLoader(IAssetLoader loader) => _loaders.Remove(loader);

    /// <summary>A loader that fails at it keeps no other from being unloaded.</summary>
    public void ForceUnloadAll()
    {
        var loaders = _loaders.ToArray();
        _loaders.Clear();
        foreach (var loader in loaders) World.Current.Guard(loader, "Unloading", loader.ForceUnload);
    }
}
