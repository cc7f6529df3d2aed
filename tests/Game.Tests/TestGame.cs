using Tarnel.Engine.Driving;
using Tarnel.Engine.Injection;
using Tarnel.Engine.Preferences;
using Tarnel.Master;
using Tarnel.Server;
using Tarnel.Tests.Server;

namespace Tarnel.Tests;

/// <summary>The whole game without a window, on the shipped content, in a folder of its own; stepped by hand.</summary>
sealed partial class TestGame : IDisposable
{
    private readonly TemporaryFolder? _ownFolder;
    private readonly BuiltInContent _served = new(ContentFolder.OfProgram());
    private readonly IDisposable _thread;

    /// <param name="withServer">Without it nobody answers at the server's address.</param>
    /// <param name="host">Changes what the game is given: other content, or the data of an earlier game.</param>
    /// <param name="directory">A folder for device and server that outlasts this game, for a next start.</param>
    /// <param name="edits">Changes the rows of the tables, for the game and for its server.</param>
    /// <param name="serve">Changes how the server runs: its clock, its luck.</param>
    public TestGame(
        bool withServer = false, Func<GameHost, GameHost>? host = null, string? directory = null,
        RowEdits? edits = null, Func<LocalServerOptions, LocalServerOptions>? serve = null)
    {
        Directory = directory ??= (_ownFolder = new TemporaryFolder()).Path;
        var content = ContentFolder.OfProgram();
        var tables = TableSettings.Load(Path.Combine(AppContext.BaseDirectory, "settings"));
        var options = new LocalServerOptions
        {
            DataDirectory = Path.Combine(directory, "server"),
            Content = edits is null ? _served : new EditedRows(_served, tables, edits),
            ServesDebugRoutes = true,
            Time = World.WallClock,
            Random = new Random(1),
        };
        if (withServer) Server = Task.Run(() => LocalServer.StartAsync(serve?.Invoke(options) ?? options)).Result;
        _thread = World.OwnThread();
        var preferences = new PreferenceStore(Path.Combine(directory, "preferences.json"));
        var plain = new GameHost(preferences, content, directory, Server?.Address ?? new Uri("http://127.0.0.1:1/"))
        {
            ServerControl = Server,
        };
        Container = DevToolsComposition.Compose(host?.Invoke(plain) ?? plain);
        if (edits is not null) UseTables(new EditedRows(Get<IContentSource>(), tables, edits));
    }

    /// <summary>It is always the same noon: no test meets the end of a game day that it hasn't brought about.</summary>
    public World World { get; } = new() { WallClock = new ManualTime() };

    /// <summary>Where device and server keep their data.</summary>
    public string Directory { get; }

    public LocalServer? Server { get; }
    public PreferenceStore Preferences => Get<PreferenceStore>();
    public Container Container { get; }

    /// <summary>A server that announces it has the game download its content.</summary>
    public string TrialAssetHash => _served.BuildInfo.TrialAssetHash;

    /// <summary>A game with the real local server and a new player who has signed in there.</summary>
    public static TestGame SignedIn(PlayerStart start = PlayerStart.New)
    {
        var game = new TestGame(withServer: true);
        game.Server!.NewPlayers = start;
        game.SignIn();
        return game;
    }

    public void SignIn() => Await(Get<QuickSignIn>().RunAsync());

    /// <summary>Puts tables in the form of <see cref="TableRows"/> in the place of the game's own.</summary>
    public void UseTables(string tables) =>
        UseTables(new TableRows(tables, Get<TableSettings>(), Get<IContentSource>()));

    private void UseTables(IContentSource rows)
    {
        Container.Unbind<TableReader>();
        Container.BindInstance(new TableReader(rows, Get<TableSettings>()));
    }

    /// <summary>Plays the steps of a drive. Where one fails, the errors that were logged mostly say why.</summary>
    public void Drive(params string[] steps)
    {
        using var log = Log.Capture(passesOn: true);
        using var driver = new Driver(World, new ObjectStage(World));
        try
        {
            Await(driver.Play(DriveScript.Parse(string.Join('\n', steps))), mostFrames: 20_000);
        }
        catch (DriveException e) when (log.Errors.Any())
        {
            throw new DriveException(string.Join('\n', [e.Message, .. log.Errors]));
        }
    }

    /// <summary>Clicks an element twice, as those do who double-click everything.</summary>
    public void DoubleClick(string path)
    {
        Drive($"see {path}", "pause 0.5");
        var stage = new ObjectStage(World);
        using var driver = new Driver(World, stage);
        var place = stage.PlaceOf(stage.Find(path)!);
        Await(driver.Tap(place));
        Drive("pause 0.1");
        Await(driver.Tap(place));
        Drive("pause 0.5");
    }

    public T Get<T>() where T : class => Container.Resolve<T>();

    /// <summary>Steps frames until the work has ended, and ends as it does.</summary>
    public void Await(Task work, int mostFrames = 3600) => World.StepThrough(work, mostFrames);

    public T Await<T>(Task<T> work, int mostFrames = 3600)
    {
        Await((Task)work, mostFrames);
        return work.Result;
    }

    public void Dispose()
    {
        World.Dispose();
        Container.Dispose();
        _thread.Dispose();
        Server?.Dispose();
        _served.Dispose();
        _ownFolder?.Dispose();
    }
}
