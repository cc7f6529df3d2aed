namespace Tarnel;

/// <summary>The front of the content system of this thread's world.</summary>
public static class AddressableManager
{
    public static BuildInfo BuildInfo => GameServices.Get<BuiltInContent>().BuildInfo;
    [Spare] public static bool Initialized => Locations.Initialized;

    /// <summary>Gets the progress lines of loading a remote catalogue.</summary>
    public static Action<string>? Message
    {
        get => Locations.Message;
        set => Locations.Message = value;
    }

    private static AddressableAssetLocationManager Locations => GameServices.Get<AddressableAssetLocationManager>();

    /// <summary>Reads the built-in catalogue, once; after a failure the next call tries again.</summary>
    public static Task InitializeAsync() => Locations.InitializeAsync();

    /// <summary>
    /// Has the content of that hash used from now on; bundles that are missing come when they are needed.
    /// </summary>
    [Spare] public static async Task UpdateRemoteCatalogAsync(string assetHash) =>
        Locations.SetActiveResourceLocator(await Locations.LoadRemoteContentCatalogAsync(assetHash));

    /// <summary>Whether there is a file at that address, with its extension.</summary>
    public static bool Locate(string file) => GameServices.Get<AddressableContent>().Contains(file);

    /// <summary>Lets go of all that loaders hold and of all that nobody uses, and closes the bundles.</summary>
    public static void ReleaseAll()
    {
        AssetLoadObserver.GetInstance().ForceUnloadAll();
        World.Current.Sprites.DropIdle();
        GameServices.Get<AddressableContent>().CloseBundles();
    }

    /// <summary>Deletes all that was downloaded.</summary>
    public static void ClearCache()
    {
        GameServices.Get<AddressableContent>().CloseBundles();
        GameServices.Get<BundleCache>().Clear();
    }
}
