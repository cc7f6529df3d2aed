using System.Runtime.CompilerServices;
using MasterConverter;
using Tarnel.Engine.Content;

namespace Tarnel.Master;

/// <summary>A loader of any table.</summary>
public interface IMasterAssetLoader : IAssetLoader
{
    Task<IMasterContainer> LoadAnyAsync();
}

/// <summary>
/// The one open copy of a table for all who read it: "var characters = await loader". All who wait share one load.
/// A failed load fails them all; the next await tries again.
/// </summary>
public sealed class MasterAssetLoader<T>(TableReader tables) : IMasterAssetLoader, IAssetLoader<T>
    where T : class, IMasterContainer<T>, new()
{
    private static readonly string Address = MasterAddressableAssetAddressResolver.ToAddress(typeof(T));

    private Task<T>? _load;

    /// <summary>The open table, null before it is loaded.</summary>
    public T? asset => _load is { IsCompletedSuccessfully: true } ? _load.Result : null;

    public bool running => _load is { IsCompleted: false };

    public Task<T> LoadAsync()
    {
        if (_load is { IsFaulted: false, IsCanceled: false }) return _load;
        if (!AssetLoadObserver.isInstanceNull) AssetLoadObserver.GetInstance().AddLoader(Address, this);
        return _load = tables.ReadAsync<T>(Address);
    }

    public TaskAwaiter<T> GetAwaiter() => LoadAsync().GetAwaiter();

    /// <summary>Rows that are still held stay readable.</summary>
    public void Unload()
    {
        _load = null;
        if (!AssetLoadObserver.isInstanceNull) AssetLoadObserver.GetInstance().RemoveLoader(this);
    }

    public void ForceUnload() => Unload();

    Task<T> IAssetLoader<T>.UseAsync() => LoadAsync();

    async Task<IMasterContainer> IMasterAssetLoader.LoadAnyAsync() => await LoadAsync();
}
