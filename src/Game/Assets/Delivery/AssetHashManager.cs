namespace Tarnel;

/// <summary>The hash of the content in use, and the one that the server last announced.</summary>
public static class AssetHashManager
{
    private const string Header = "x-asset-hash";

    public static string CurrentAssetHash => Hashes.Current;
    public static string RemoteAssetHash => Hashes.Remote;

    /// <summary>What the title showed, for the download screen to show the change.</summary>
    public static string PreviousShortAssetHash => Hashes.PreviousShort;

    public static string CurrentLanguageCode => TPLanguage.CurrentLanguage.Code;

    private static State Hashes => World.Current.Only<State>();

    /// <summary>Begins with the built-in hash and listens to the server.</summary>
    public static void Initialize()
    {
        Hashes.Current = Hashes.Remote = AddressableManager.BuildInfo.AssetHash;
        AssetHashSetEvent.OnSetAssetHash -= SetAssetHash;
        AssetHashSetEvent.OnSetAssetHash += SetAssetHash;
    }

    [Spare] public static bool NeedsUpdate() => CurrentAssetHash != RemoteAssetHash;

    public static void SetPreviousShortAssetHash(string shortAssetHash) => Hashes.PreviousShort = shortAssetHash;

    public static void SetAssetHash(string assetHash)
    {
        if (string.IsNullOrEmpty(assetHash) || assetHash == RemoteAssetHash) return;
        if (!ContentNames.IsPath(assetHash))
        {
            DefaultLogger.LogError($"The announced asset hash \"{assetHash}\" is refused");
            return;
        }
        Hashes.Remote = assetHash;
        DefaultLogger.Log($"Set Remote - current: {CurrentAssetHash} remote: {RemoteAssetHash}");
    }

    /// <param name="assetHash">
    /// The announced one whose catalogue has been loaded: another may have come meanwhile.
    /// </param>
    public static void ApplyRemoteAssetHash(string assetHash)
    {
        DefaultLogger.Log($"Apply AssetHash - current: {CurrentAssetHash} -> {assetHash}");
        BaseRequestHeaderProvider.Instance[Header] = Hashes.Current = assetHash;
    }

    private sealed class State
    {
        public string Current = "";
        public string Remote = "";
        public string PreviousShort = "";
    }
}
