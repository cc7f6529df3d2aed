using System.Net;
using Tarnel.Master;
using Tarnel.Rooms;
using Tarnel.Server;
using Tarnel.Server.Hosting;
using Tarnel.Server.Players;
using Tarnel.Server.Rooms;

namespace Tarnel.Tests.Server;

/// <summary>The real server over loopback, with a folder and a clock of its own.</summary>
sealed class TestServer : IAsyncDisposable
{
    private readonly TemporaryFolder _directory = new();
    private readonly List<string> _log = [];
    private LocalServer _server = null!;
    private HostTunnel? _tunnel;
    private HostingTerms? _hosting;
    private IContentSource _content = null!;
    private bool _isForDevelopment = true;

    private static string SettingsFolder => Path.Combine(AppContext.BaseDirectory, "settings");

    public ManualTime Time { get; } = new();
    public ServersFile Settings { get; private set; } = null!;
    public string MaintenanceFile => Path.Combine(_directory.Path, "maintenance.json");
    public string Folder => _directory.Path;
    public string AssetFolder => _server.Assets.Folder;
    public HostCode? HostCode => _server.HostCode;
    public RoomTickets RoomTickets => _server.RoomTickets;
    public RoomHub Rooms => _server.Rooms;
    public PlayerStart NewPlayers { set => _server.NewPlayers = value; }

    /// <param name="content">Null takes the small world of <see cref="TestContent"/>.</param>
    public static async Task<TestServer> StartAsync(IContentSource? content = null, bool isForDevelopment = true)
    {
        var test = new TestServer
        {
            _content = content ?? new TestContent(TableSettings.Load(SettingsFolder)),
            _isForDevelopment = isForDevelopment,
        };
        await test.RunAsync();
        return test;
    }

    /// <summary>As another machine has it: open to guests, who come in by their door.</summary>
    public static async Task<TestServer> StartHostingAsync(IContentSource? content = null)
    {
        var test = new TestServer { _content = content ?? new TestContent(TableSettings.Load(SettingsFolder)) };
        test._hosting = new(IPAddress.Loopback, Port: 0);
        await test.RunAsync();
        return test;
    }

    /// <summary>Starts it again as open to others with a new code.</summary>
    public async Task RenewCodeAsync()
    {
        var terms = _hosting!;
        _hosting = terms with { HasNewCode = true };
        await RestartAsync();
        _hosting = terms;
    }

    public async Task RestartAsync(bool withoutData = false)
    {
        await _server.DisposeAsync();
        if (withoutData) Directory.GetFiles(_directory.Path).ToList().ForEach(File.Delete);
        await RunAsync();
    }

    /// <summary>Changes what is stored of a player, while the server is stopped.</summary>
    public async Task ChangeAsync(TestPlayer player, Action<Player> change)
    {
        await _server.DisposeAsync();
        using (var database = new Database(Path.Combine(_directory.Path, "server.db")))
        {
            new PlayerStore(database).Change(long.Parse(player.XUID()), stored =>
            {
                change(stored);
                return stored;
            });
        }
        await RunAsync();
    }

    /// <summary>What a client has brought about may be logged a moment after he has heard of it.</summary>
    public bool Logs(Predicate<string> line) => SpinWait.SpinUntil(() =>
    {
        lock (_log) return _log.Exists(line);
    }, TimeSpan.FromSeconds(60));

    public async ValueTask DisposeAsync()
    {
        _tunnel?.Dispose();
        await _server.DisposeAsync();
        _directory.Dispose();
    }

    public LocalServerOptions Options() => new()
    {
        DataDirectory = _directory.Path,
        Content = _content,
        Time = Time,
        Random = new Random(5),
        Log = Write,
        Hosting = _hosting,
        ServesDebugRoutes = _isForDevelopment,
    };

    private async Task RunAsync()
    {
        var options = Options();
        _server = await LocalServer.StartAsync(options);
        _tunnel?.Dispose();
        if (_server.HostCode is { } code) _tunnel = new HostTunnel(HostCode.Parse($"{code}")!);
        Settings = ServersFile.Load(
            Path.Combine(options.SettingsDirectory, "servers.json"), _tunnel?.Address ?? _server.Address);
    }

    private void Write(string line)
    {
        lock (_log) _log.Add(line);
    }
}

/// <summary>A clock that stands until a test moves it.</summary>
sealed class ManualTime : TimeProvider
{
    public DateTimeOffset Now { get; set; } = new(2030, 5, 6, 12, 0, 0, TimeSpan.Zero);
    public override DateTimeOffset GetUtcNow() => Now;
}
