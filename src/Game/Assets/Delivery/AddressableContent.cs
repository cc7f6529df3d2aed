namespace Tarnel;

/// <summary>
/// What the game reads everything from: the active catalogue's bundles, in the program or in the cache. One that is
/// missing from the cache, or damaged there, is fetched first.
/// </summary>
public sealed class AddressableContent(
    BuiltInContent builtIn, AddressableAssetLocationManager locations, BundleCache cache, BundleFetcher fetcher)
    : IContentSource, IDisposable
{
    private readonly OpenBundles _downloaded = new();

    public bool Contains(string file) => locations.Locate(file) is not null || builtIn.FindEdited(file) is not null;

    public async Task<byte[]> ReadAsync(string address, CancellationToken cancellation = default)
    {
        await locations.InitializeAsync();
        var location = locations.Locate(address);
        if (location is null || builtIn.Has(location.Bundle) || builtIn.FindEdited(address) is not null)
            return builtIn.Read(address);
        return await ReadDownloadedAsync(location, cancellation);
    }

    public void CloseBundles()
    {
        builtIn.CloseBundles();
        _downloaded.CloseAll();
    }

    public void Dispose() => _downloaded.Dispose();

    private async Task<byte[]> ReadDownloadedAsync(ContentLocation location, CancellationToken cancellation)
    {
        var path = cache.PathOf(location.Bundle);
        try
        {
            if (cache.Has(location.Bundle)) return _downloaded.Read(path, location);
        }
        // One that can't be read now isn't damaged.
        catch (InvalidDataException e) when (e.InnerException is not IOException)
        {
            DefaultLogger.LogWarning($"{e.Message}. It is fetched anew.");
            WholeFile.Delete(path);
        }
        await fetcher.FetchAsync(location.Bundle).WaitAsync(cancellation);
        return _downloaded.Read(path, location);
    }
}
