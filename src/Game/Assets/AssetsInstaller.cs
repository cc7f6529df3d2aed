/*
 * Wires up how content is found, fetched and turned into objects. InstallBindings registers the
 * services that locate, cache and download bundles, then an AssetStore that reads through
 * IContentSource. CreateStore fills that store with a loader for each kind of asset; being static
 * and taking any source, it also serves a content check, which passes its own fail callback. It
 * needs a current world, whose sprites it adds.
 */
using System.Reflection;

namespace Tarnel;

/// <summary>Where content comes from, and the kinds of things that are loaded from it.</summary>
public sealed class AssetsInstaller : Installer
{
    public override void InstallBindings()
    {
        var host = Container.Resolve<GameHost>();
        Container.Bind<BuiltInContent>().ToMethod(_ => new BuiltInContent(host.Content));
        Container.BindInstance(new BundleCache(Path.Combine(host.DataDirectory, BundleCache.FolderName)));
        Container.Bind<BundleFetcher>();
        Container.Bind<AddressableAssetLocationManager>();
        Container.Bind<AddressableContent>().Single();
        // The store reads through the interface while AddressableManager closes bundles through
        // the class, so both must lead to one object, or bundles opened for reading would stay
        // open.
        Container.Bind<IContentSource>().To<AddressableContent>().Single();
        Container.Bind<AddressableBundleDownloadManager>();
        Container.Bind<AssetDiskCleaner>();
        Container.Bind<AssetDownloaderBridge>();
        Container.Bind<Storage>();
        Container.Bind<SoundCacheWriter>().Single();
        // ErrorManager is resolved only when a table fails, so it needn't be bound yet here.
        Container.BindInstance<TableFailed>(
            error => Container.Resolve<ErrorManager>().HandleClientError(ClientError.MasterAssetLoader, error));
        Container.Bind<AssetStore>().ToMethod(c => CreateStore(c.Resolve<IContentSource>(), host.AddedCode)).Cached();
        Container.Bind<LanguageSourceHandler>().Single();
        Container.Bind<LanguageSwitch>().Single();
    }

    /// <param name="fail">Gets all faults of documents, for the content check.</param>
    public static AssetStore CreateStore(
        IContentSource source, Assembly[]? addedCode = null, Action<DocumentException>? fail = null)
    {
        var assets = new AssetStore(source);
        World.Current.Sprites.AddTo(assets);
        // Without added code this holds the game's assembly alone; PlainLayout gets just these,
        // the loaders below the engine's too.
        Assembly[] game = [typeof(AssetsInstaller).Assembly, .. addedCode ?? []];
        Assembly[] all = [typeof(World).Assembly, .. game];
        new TemplateLoader(all) { StandIn = new PlainLayout(game).WriteAsync }.AddTo(assets, fail);
        TreeTemplate.AddTo(assets, fail, all);
        new TimelineLoader(all).AddTo(assets, fail);
        // Addresses come without the extension: "a/b" reads "a/b.json".
        assets.Add(async context => LanguageSource.Read(await context.ReadAsync(context.Address + ".json")));
        CueSheetManager.AddKindsTo(assets);
        Battle.AIAssetReader.AddTo(assets, fail);
        assets.AddData<StageEnemies>(fail).AddData<StageCharacterSpawnPositions>(fail).AddData<BattleSettings>(fail);
        assets.AddData<MiniMapSetting>(fail).AddData<TreasureChestLabelSetting>(fail).AddData<StatusTable>(fail);
        assets.AddData<TitleTrophyTable>(fail);
        assets.AddData<SortLabelTable>(fail);
        LuaText.AddTo(assets.AddData<LuaDictionary>(fail).AddData<Fadv.FadvSettings>(fail));
        return assets;
    }
}
