using static Tarnel.AddressableBundleDownloadOperationStatus;

namespace Tarnel;

/// <summary>
/// Downloads the local server's trial edition with services and a cache of its own, which the game doesn't see.
/// </summary>
[NeedsServer]
[Page("Content", "Download", "A real download from the local server. Cut it, start again, and it goes on where it was.",
    Frame = PageFrame.Screen)]
public sealed class DownloadPage : GamePage, IUpdate
{
    [Field] private readonly TextLabel _status = null!;
    [Field] private readonly TextLabel _hashes = null!;
    [Field] private readonly TextLabel _amount = null!;
    [Field] private readonly Image _progress = null!;
    [Field] private readonly SceneObject _tiles = null!;
    [Field] private readonly Button _start = null!;
    [Field] private readonly Button _cut = null!;
    [Field] private readonly Button _empty = null!;

    private readonly List<(BundleInfo Bundle, Image Bar)> _bars = [];
    private BundleCache _cache = null!;
    private Container? _program;
    private AddressableBundleDownloadOperation? _download;

    public override IEnumerable<PageStep> Steps =>
    [
        Step("Empty the cache", "click empty", "contains status Nothing"),
        Await("Cut it in the middle", CutInTheMiddleAsync),
        Check("Some of it has stayed", () => Arrived > 0 && Arrived < Total),
        Step("Start again", "click start"),
        Check("Only the rest is fetched", () => _download?.Status == Succeeded && _download.TotalBytes < Total, 60),
    ];

    private long Total => _bars.Sum(tile => tile.Bundle.Size);
    private long Arrived => _bars.Sum(tile => tile.Bundle.Size - _cache.MissingBytes(tile.Bundle));

    public void Update()
    {
        foreach (var (bundle, bar) in _bars) bar.Fill = 1 - (float)_cache.MissingBytes(bundle) / bundle.Size;
        _progress.Fill = (float)Arrived / Math.Max(1, Total);
        _amount.Text = $"{Megabytes(Arrived)} / {Megabytes(Total)}";
    }

    protected override void OnCreate()
    {
        _cache = new BundleCache(Path.Combine(Container.Resolve<GameHost>().DataDirectory, "gallery-cache"));
        var build = AddressableManager.BuildInfo;
        _hashes.Text = $"{build.AssetHash[..5]}  →  {build.TrialAssetHash[..5]}";
        _start.Clicked += () => StartAsync().Forget("The download");
        _cut.Clicked += () => End("Cut. What has arrived stays in the cache.");
        _empty.Clicked += () =>
        {
            End("Nothing is in the cache.");
            _cache.Clear();
        };
    }

    protected override async Task OnLoadAsync()
    {
        var tile = await LoadAsync<Template>("gallery/BundleTile");
        foreach (var bundle in (await BeginAsync()).Bundles)
        {
            var made = tile.Create(_tiles);
            made.Find("name")!.Get<TextLabel>()!.Text =
                Path.GetFileNameWithoutExtension(bundle.Name).Replace("trial_", "");
            made.Find("size")!.Get<TextLabel>()!.Text = Megabytes(bundle.Size);
            _bars.Add((bundle, made.FindDeep("bar")!.Get<Image>()!));
        }
        _status.Text = $"The catalogue names {_bars.Count} bundles.";
    }

    protected override void OnDestroy() => _program?.Dispose();

    private static string Megabytes(long bytes) => $"{bytes / 1e6:0.00} MB";

    /// <summary>As a start of the program: all is made anew but the cache.</summary>
    private Task<Catalog> BeginAsync()
    {
        End("Asking for the catalogue…");
        _program = Container.CreateChild();
        _program.BindInstance(_cache);
        _program.Bind<BundleFetcher>();
        _program.Bind<AddressableBundleDownloadManager>();
        return _program.Create<AddressableAssetLocationManager>()
            .LoadRemoteContentCatalogAsync(AddressableManager.BuildInfo.TrialAssetHash);
    }

    private async Task StartAsync()
    {
        var (loading, program) = (BeginAsync(), _program!);
        var catalog = await loading;
        if (program != _program) return;
        var downloads = program.Resolve<AddressableBundleDownloadManager>();
        _download = downloads.Downloads(downloads.CreateDownloadRequests(catalog));
        _download.Completed += () => _status.Text = "All bundles are here and verified.";
        _download.ErrorOccurred += error => _status.Text = error.Message;
        _status.Text = $"Fetching {_download.RequestCount} bundles, {Megabytes(_download.TotalBytes)}…";
    }

    private async Task CutInTheMiddleAsync()
    {
        await StartAsync();
        await Wait.Until(
            () => _download is not { Status: None, PercentCompleted: < 0.5 } || Arrived > Total / 2, Object.Lifetime);
        End("Cut. What has arrived stays in the cache.");
    }

    private void End(string status)
    {
        _program?.Dispose();
        (_program, _download, _status.Text) = (null, null, status);
    }
}
