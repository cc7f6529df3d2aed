using Tarnel.Engine;
using Tarnel.Engine.Content;
using Tarnel.Engine.Driving;
using Tarnel.Engine.Injection;
using Tarnel.Engine.Preferences;
using HTTPComm;
using Tarnel.Models;
using Tarnel.Server;
using Tarnel.Server.Players;

namespace Tarnel.Bench;

/// <summary>The whole game without a window, at the home screen of a player who has everything.</summary>
internal sealed class VeteranGame : IDisposable
{
    private readonly TemporaryFolder _data = new();
    private readonly BuiltInContent _served = new(ContentFolder.OfProgram());
    private readonly LocalServer _server;
    private readonly IDisposable _thread;

    /// <param name="directory">That of an earlier game, for the same player's next start.</param>
    /// <param name="road">The way to rooms that other games of this process are in too.</param>
    public VeteranGame(string? directory = null, IRoomRoad? road = null)
    {
        directory ??= _data.Path;
        var options = new LocalServerOptions { DataDirectory = Path.Combine(directory, "server"), Content = _served };
        _server = Task.Run(() => LocalServer.StartAsync(options)).Result;
        _thread = World.OwnThread();
        var preferences = new PreferenceStore(Path.Combine(directory, "preferences.json"));
        var host = new GameHost(preferences, ContentFolder.OfProgram(), directory, _server.Address);
        Container = DevToolsComposition.Compose(host with { ServerControl = _server, RoomRoad = road });
        Await(Container.Create<QuickStart>().RunAsync(PlayerStart.Veteran));
    }

    public World World { get; } = new();
    public Container Container { get; }

    /// <summary>Makes a veteran's account in a directory, and changes it while no game runs.</summary>
    public static void Prepare(string directory, Action<Player> change)
    {
        long userId;
        using (new VeteranGame(directory)) userId = long.Parse(SignatureProvider.Instance!.XUID());
        using var database = new Database(Path.Combine(directory, "server", "server.db"));
        new PlayerStore(database).Change(userId, player =>
        {
            change(player);
            return player;
        });
    }

    /// <summary>The best of three ways from an entry of the home screen to a view.</summary>
    public double SecondsFromHome(string entry, string view) => Enumerable.Range(0, 3).Min(_ =>
    {
        World.Messages.Publish(new OutGameTransition(UIIndex.Home));
        Drive("wait UIHomeView 30", "pause 1");
        return Timing.BestOf(1, () => Drive($"click UIHomeView/{entry}/button", $"wait {view} 30")) / 1000;
    });

    public T Get<T>() where T : class => Container.Resolve<T>();
    public T? Find<T>() where T : Component => World.Scenes.All<T>().FirstOrDefault();
    public void Await(Task work) => World.StepThrough(work, 20_000);

    /// <summary>Frames don't wait for the clock, so the time that this takes is all work.</summary>
    public void Drive(params string[] steps)
    {
        using var driver = new Driver(World, new ObjectStage(World));
        Await(driver.Play(DriveScript.Parse(string.Join('\n', steps))));
    }

    public void Dispose()
    {
        World.Dispose();
        Container.Dispose();
        _thread.Dispose();
        _server.Dispose();
        _served.Dispose();
        _data.Dispose();
    }
}
