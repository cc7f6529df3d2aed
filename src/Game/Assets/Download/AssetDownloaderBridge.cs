namespace Tarnel;

/// <summary>
/// What the download screens talk to, in this order: load the catalogue, check what is missing, download it, delete
/// what is no longer used. The new catalogue becomes the active one when nothing is missing any more.
/// </summary>
public sealed class AssetDownloaderBridge(
    AddressableAssetLocationManager locations, AddressableBundleDownloadManager downloads, AssetDiskCleaner cleaner,
    CachedAssetHashRepository downloaded, ErrorManager errors)
{
    private const int CatalogFailure = 1000001;
    private const float MegabytesPerByte = 0.001f * 0.001f;

    private Catalog? _catalog;
    private IReadOnlyList<AddressableBundleDownloadRequest>? _dummies;
    private string _languageCode = "";

    /// <summary>The running or last download.</summary>
    public IAddressableBundleDownloadOperation? Operation { get; private set; }

    public IReadOnlyList<AddressableBundleDownloadRequest> DownloadRequests { get; private set; } = [];

    private Catalog Catalog => _catalog ?? throw new InvalidOperationException("The catalogue has not been loaded");

    public static bool IsBuiltInAssetHash(string assetHash) => assetHash == AddressableManager.BuildInfo.AssetHash;

    /// <summary>
    /// Loads the catalogue of the announced hash and makes that hash the current one. A failure is shown to the player,
    /// once, and leaves the hash as it was.
    /// </summary>
    public async Task LoadRemoteCatalogAsync()
    {
        CrashlyticsLogger.Log("[LoadRemoteCatalogAsync] START");
        var (hash, languageCode) = (AssetHashManager.RemoteAssetHash, AssetHashManager.CurrentLanguageCode);
        var isBuiltIn = IsBuiltInAssetHash(hash);
        if (isBuiltIn) DefaultLogger.Log($"ビルトインのAssetHashです CurrentAssetHash:{hash}");
        try
        {
            _catalog = isBuiltIn ? locations.LocalResourceLocator : await locations.LoadRemoteContentCatalogAsync(hash);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            errors.HandleClientError(ClientError.AssetLoader, e, new ErrorHandle { SubErrorCode = CatalogFailure });
            throw;
        }
        _languageCode = languageCode;
        AssetHashManager.ApplyRemoteAssetHash(hash);
        CrashlyticsLogger.Log("[LoadRemoteCatalogAsync] END");
    }

    /// <summary>
    /// Works out <see cref="DownloadRequests"/>; where there are none, the download is finished at once.
    /// </summary>
    public void CheckDownloadRequest()
    {
        var isDownloaded = downloaded.IsContains(Catalog.AssetHash, _languageCode);
        DownloadRequests = isDownloaded ? [] : downloads.CreateDownloadRequests(Catalog);
        var what = isDownloaded ? "ダウンロード済みのAssetHashです" : "差分ダウンロード前のAsset差分チェックを実行";
        DefaultLogger.Log($"{what} CurrentAssetHash:{Catalog.AssetHash}");
        if (DownloadRequests.Count > 0) return;
        OnFinish();
        if (EnableDummyDownloadFlag.EnabledDummyDownload)
            DownloadRequests = _dummies = TestAddressableBundleDownloadOperation.CreateDummyRequests();
    }

    public float GetTotalDownloadSizeMB() => DownloadRequests.GetTotalDownloadSize() * MegabytesPerByte;

    public float GetCurrentDownloadSizeMB() => (Operation?.DownloadedBytes ?? 0) * MegabytesPerByte;

    public IAddressableBundleDownloadOperation Download()
    {
        Operation = DownloadRequests == _dummies
            ? TestAddressableBundleDownloadOperation.Instantiate(TestAddressableBundleDownloadOperation.UsualTime)
            : downloads.Downloads(DownloadRequests);
        Operation.Completed += OnFinish;
        return Operation;
    }

    /// <summary>A catalogue doesn't list itself, but the next start needs it too.</summary>
    public Task DeleteUnusedAssetAsync() =>
        cleaner.CleanAsync(
            [.. Catalog.Bundles.Select(bundle => (CachedBundle)bundle), locations.CachedCatalog(Catalog.AssetHash)]);

    private void OnFinish()
    {
        locations.SetActiveResourceLocator(Catalog);
        if (!IsBuiltInAssetHash(Catalog.AssetHash)) DefaultLogger.Log($"リモートカタログを利用 LocatorId:{Catalog.AssetHash}");
        if (downloaded.IsContains(Catalog.AssetHash, _languageCode)) return;
        downloaded.Reset();
        downloaded.Add(Catalog.AssetHash, _languageCode);
        downloaded.Save();
        DefaultLogger.Log($"ダウンロード完了済みAssetHashを記録 {Catalog.AssetHash}, {_languageCode}");
    }
}
