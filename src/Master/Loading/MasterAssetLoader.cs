using System.Runtime.CompilerServices;
using MasterConverter;

namespace Tarnel.Master;

/// <summary>A loader of any table.</summary>
public interface IMasterAssetLoader
{
    Task<IMasterContainer> LoadAnyAsync();
    void Unload();
}

/// <summary>
/// The one open copy of a table for all who read it: "var characters = await loader". All who wait share one load.
/// A failed load fails them all; the next await tries again.
/// </summary>
public sealed class MasterAssetLoader<T>(TableReader tables) : IMasterAssetLoader
    where T : class, IMasterContainer<T>, new()
{
    private Task<T>? _load;

    /// <summary>The open table, null before it is loaded.</summary>
    public T? asset => _load is { IsCompletedSuccessfully: true } ? _load.Result : null;

    public bool running => _load is { IsCompleted: false };

    public Task<T> LoadAsync()
    {
        if (_load is null or { IsFaulted: true } or { IsCanceled: true }) _load = tables.ReadAsync<T>();
        return _load;
    }

    public TaskAwaiter<T> GetAwaiter() => LoadAsync().GetAwaiter();

    /// <summary>Rows that are still held stay readable.</summary>
    public void Unload() => _load = null;

    async Task<IMasterContainer> IMasterAssetLoader.LoadAnyAsync() => await LoadAsync();
}
