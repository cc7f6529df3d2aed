using System.Text;
using Tarnel.Engine.Preferences;
using Tarnel.Master;
using Tarnel.Server;

namespace Tarnel.Tests.Assets;

/// <summary>
/// The real local server with editions that a test publishes, and one device whose game can be started again.
/// </summary>
sealed class ContentSite : IDisposable
{
    private readonly TemporaryFolder _directory = new();
    private readonly BuiltInContent _builtIn = new(ContentFolder.OfProgram());
    private readonly PreferenceStore _preferences;
    private TestGame? _game;

    public ContentSite()
    {
        _preferences = new PreferenceStore(Path.Combine(_directory.Path, "preferences.json"));
        StartServer();
    }

    public LocalServer Server { get; private set; } = null!;
    public TestGame Game => _game!;
    public AssetDownloaderBridge Bridge => Game.Get<AssetDownloaderBridge>();
    public BundleCache Cache => Game.Get<BundleCache>();

    public void StartServer()
    {
        var options =
            new LocalServerOptions { DataDirectory = Path.Combine(_directory.Path, "server"), Content = _builtIn };
        Server = Task.Run(() => LocalServer.StartAsync(options)).Result;
    }

    /// <summary>Ends the game that runs, whatever it is doing, and starts one that has been told of a hash.</summary>
    public void StartGame(string? announced = null)
    {
        _game?.Dispose();
        _game = new TestGame(host: host => host with
        {
            Preferences = _preferences,
            DataDirectory = Directory.CreateDirectory(Path.Combine(_directory.Path, "device")).FullName,
            LocalServer = Server.Address,
        });
        TPLanguage.CurrentLanguage = TPLanguage.English;
        AssetHashManager.Initialize();
        if (announced is not null) AssetHashManager.SetAssetHash(announced);
    }

    /// <summary>Writes a bundle of one file into the server's folder.</summary>
    public BundleInfo Put(string name, string file, string text, int padding = 0) =>
        Put(name, file, Encoding.UTF8.GetBytes(text + new string(' ', padding)));

    public BundleInfo Put(string name, string file, byte[] bytes) =>
        Bundle.Write(Server.Assets.Folder, name + BundleInfo.Extension, [file], _ => bytes);

    public void Publish(string hash, params BundleInfo[] bundles) =>
        WholeFile.Write(CatalogPath(hash), CatalogFile.Write(new Catalog(hash, bundles)));

    public string CatalogPath(string hash) =>
        Path.Combine(Server.Assets.Folder, CatalogFile.PathOf(hash, _builtIn.BuildInfo.AssetVersion, "en"));

    public string PathOf(BundleInfo bundle) => Path.Combine(Server.Assets.Folder, bundle.InternalId);

    /// <summary>What the game does before it offers a download; gives the bytes that are missing.</summary>
    public long Check()
    {
        Game.Await(Bridge.LoadRemoteCatalogAsync());
        Bridge.CheckDownloadRequest();
        return Bridge.DownloadRequests.GetTotalDownloadSize();
    }

    /// <summary>Checks and downloads to the end; gives the errors that the download reported.</summary>
    public List<Exception> Download()
    {
        Check();
        return Finish(Bridge.Download());
    }

    public List<Exception> Finish(IAddressableBundleDownloadOperation download)
    {
        var errors = new List<Exception>();
        download.ErrorOccurred += errors.Add;
        Game.World.Outside.IsAwaited = true;
        Assert.True(
            Game.World.StepUntil(() => download.Status != AddressableBundleDownloadOperationStatus.None, 10_000));
        return errors;
    }

    /// <summary>Lets frames pass while transfers go on beside them.</summary>
    public void Watch(Func<bool> until)
    {
        Game.World.Outside.IsAwaited = false;
        Assert.True(SpinWait.SpinUntil(() => Game.World.StepUntil(until, mostFrames: 1), TimeSpan.FromSeconds(60)));
    }

    public string Read(string file) =>
        Encoding.UTF8.GetString(Game.Await(Game.Get<IContentSource>().ReadAsync(file))).TrimEnd();

    public void Dispose()
    {
        _game?.Dispose();
        Server.Dispose();
        _builtIn.Dispose();
        _directory.Dispose();
    }
}
