namespace Tarnel;

/// <summary>
/// Keeps the built-in catalogue and the one that is asked first, and loads those of announced hashes.
/// </summary>
public sealed class AddressableAssetLocationManager(BuiltInContent builtIn, BundleCache cache, BundleFetcher fetcher)
{
    private Catalog? _active;

    public bool Initialized { get; private set; }
    public Action<string>? Message { get; set; }

    public Catalog LocalResourceLocator => builtIn.Catalog;
    public Catalog ActiveResourceLocator => _active ?? LocalResourceLocator;

    public Task InitializeAsync()
    {
        if (Initialized) return Task.CompletedTask;
        try
        {
            DefaultLogger.Log("[AddressableManager]InitializeAsync Run");
            _active ??= LocalResourceLocator;
            Initialized = true;
            DefaultLogger.Log("[AddressableManager]InitializeAsync Finish");
            return Task.CompletedTask;
        }
        catch (InvalidDataException e)
        {
            return Task.FromException(e);
        }
    }

    /// <summary>
    /// What is loaded stays as it is; what is loaded from now on is looked for in this catalogue first.
    /// </summary>
    public void SetActiveResourceLocator(Catalog catalog) => _active = catalog;

    public ContentLocation? Locate(string file) =>
        ActiveResourceLocator.Locate(file) ?? LocalResourceLocator.Locate(file);

    /// <summary>The catalogue of a hash for the current language, from the cache or else from the server.</summary>
    public async Task<Catalog> LoadRemoteContentCatalogAsync(string assetHash)
    {
        var path = RemoteCatalogPath(assetHash);
        Message?.Invoke("[DownloadContentCatalogDataAsync] catalogLoadHandle Task START");
        var status = "Failed";
        try
        {
            var catalog = ReadCached(path, assetHash) ?? await DownloadAsync(path, assetHash);
            status = "Succeeded";
            return catalog;
        }
        finally
        {
            Message?.Invoke($"[DownloadContentCatalogDataAsync] catalogLoadHandle Task END ({status})");
        }
    }

    /// <summary>Where the cache keeps the catalogue of a hash for the current language.</summary>
    public CachedBundle CachedCatalog(string assetHash) => CacheKeyOf(RemoteCatalogPath(assetHash));

    private static CachedBundle CacheKeyOf(string path) => new(path.Replace('/', '_'), "catalog");

    private string RemoteCatalogPath(string assetHash) =>
        CatalogFile.PathOf(assetHash, builtIn.BuildInfo.AssetVersion, TPLanguage.CurrentLanguage.Code);

    private Catalog? ReadCached(string path, string assetHash)
    {
        var file = cache.PathOf(CacheKeyOf(path));
        try
        {
            return File.Exists(file) ? CatalogFile.Read(File.ReadAllBytes(file), assetHash) : null;
        }
        catch (Exception e) when (e is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            DefaultLogger.LogWarning($"{file} is fetched anew. {e.Message}");
            return null;
        }
    }

    private async Task<Catalog> DownloadAsync(string path, string assetHash)
    {
        var bytes = await fetcher.GetAsync(path);
        var catalog = CatalogFile.Read(bytes, assetHash);
        try
        {
            WholeFile.Write(cache.PathOf(CacheKeyOf(path)), bytes);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The player is told of a full disk by the check that follows, which needs this catalogue.
            DefaultLogger.LogWarning($"The catalogue of {assetHash} can't be kept: {e.Message}");
        }
        return catalog;
    }
}
