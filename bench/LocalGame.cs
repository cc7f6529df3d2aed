using Tarnel.Engine;
using Tarnel.Engine.Content;
using Tarnel.Engine.Driving;
using Tarnel.Engine.Injection;
using Tarnel.Engine.Preferences;
using Tarnel.Server;
using Tarnel.Server.Players;

namespace Tarnel.Bench;

/// <summary>The whole game with a server of its own, in the world that this thread runs.</summary>
internal sealed class LocalGame : IDisposable
{
    private readonly BuiltInContent _served = new(ContentFolder.OfProgram());

    /// <param name="directory">That of an earlier game, for the same player's next start.</param>
    /// <param name="road">The way to rooms that other games of this process are in too.</param>
    public LocalGame(string directory, IRoomRoad? road = null)
    {
        var options = new LocalServerOptions { DataDirectory = ServerFolder(directory), Content = _served };
        Server = Task.Run(() => LocalServer.StartAsync(options)).Result;
        var preferences = new PreferenceStore(Path.Combine(directory, "preferences.json"));
        var host = new GameHost(preferences, ContentFolder.OfProgram(), directory, Server.Address);
        Container = DevToolsComposition.Compose(host with { ServerControl = Server, RoomRoad = road });
    }

    public LocalServer Server { get; }
    public Container Container { get; }

    /// <summary>Of the player who is signed in.</summary>
    public static long PlayerId => long.Parse(SignatureProvider.Instance!.XUID());

    /// <summary>Changes a player of a directory in which no game runs.</summary>
    public static void Change(string directory, long playerId, Action<Player> change)
    {
        using var database = new Database(Path.Combine(ServerFolder(directory), "server.db"));
        new PlayerStore(database).Change(playerId, player =>
        {
            change(player);
            return player;
        });
    }

    /// <summary>Frames don't wait for the clock, so the time that this takes is all work.</summary>
    public static void Drive(params string[] steps)
    {
        using var driver = new Driver(World.Current, new ObjectStage(World.Current));
        Await(driver.Play(DriveScript.Parse(string.Join('\n', steps))));
    }

    public static void Await(Task work) => World.Current.StepThrough(work, 20_000);

    public void Dispose()
    {
        Container.Dispose();
        Server.Dispose();
        _served.Dispose();
    }

    private static string ServerFolder(string directory) => Path.Combine(directory, "server");
}
