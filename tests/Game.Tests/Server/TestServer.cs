using Tarnel.Master;
using Tarnel.Server;
using Tarnel.Server.Players;

namespace Tarnel.Tests.Server;

/// <summary>The real server over loopback, with a folder and a clock of its own.</summary>
sealed class TestServer : IAsyncDisposable
{
    private readonly TemporaryFolder _directory = new();
    private LocalServer _server = null!;
    private IContentSource _content = null!;

    public ManualTime Time { get; } = new();
    public ServersFile Settings { get; private set; } = null!;
    public string MaintenanceFile => Path.Combine(_directory.Path, "maintenance.json");
    public List<string> Log { get; } = [];
    public PlayerStart NewPlayers { set => _server.NewPlayers = value; }

    /// <param name="content">Null takes the small world of <see cref="TestContent"/>.</param>
    public static async Task<TestServer> StartAsync(IContentSource? content = null)
    {
        var settings = Path.Combine(AppContext.BaseDirectory, "settings");
        var test = new TestServer { _content = content ?? new TestContent(TableSettings.Load(settings)) };
        await test.RunAsync();
        return test;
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

    public async ValueTask DisposeAsync()
    {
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
    };

    private async Task RunAsync()
    {
        var options = Options();
        _server = await LocalServer.StartAsync(options);
        Settings = ServersFile.Load(Path.Combine(options.SettingsDirectory, "servers.json"), _server.Address);
    }

    private void Write(string line)
    {
        lock (Log) Log.Add(line);
    }
}

/// <summary>A clock that stands until a test moves it.</summary>
sealed class ManualTime : TimeProvider
{
    public DateTimeOffset Now { get; set; } = new(2030, 5, 6, 12, 0, 0, TimeSpan.Zero);
    public override DateTimeOffset GetUtcNow() => Now;
}
